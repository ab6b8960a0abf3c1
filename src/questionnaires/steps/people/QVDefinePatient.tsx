/*
 * Collects the facts about a new patient in one of two forms, chosen by the app's edition: a
 * relative with a name and a relation, or a child with name, birth date, gender and way of
 * delivery. Both keep their input in local state and leave the button disabled until it is
 * complete. The answer is the chosen predefined answer with the typed facts laid over it. On the
 * way the gender goes through handOnGender into shared settings, where the patient facts step
 * picks it up as its starting value.
 */
import { useState } from 'react';

import { trackEvent } from '#/core/analytics';
import { isPregnancyApp } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { earliestChildBirth } from '#/phr/shared/age';
import { CHILD, genderOfRelation } from '#/phr/shared/relations';
import { GenderTiles } from '#/phr/shared/views/GenderTiles';
import type { PredefinedAnswer } from '#/questionnaires/shared/preQuestions';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import type { Gender } from '#/ui/choices/QVGenderSelector';
import { QVRadioList } from '#/ui/choices/QVRadioList';
import { QVTextField } from '#/ui/fields/QVTextField';
import { StepFrame } from '#/ui/frame/StepFrame';
import { Text } from '#/ui/text/Text';
import { Options } from '../Options';
import { StepButton } from '../StepButton';
import { handOnGender } from './handOnGender';

type Props = StepProps<'definePatient'>;

/** Describes a patient who is not in the health record yet. The host creates the person. */
export function QVDefinePatient(props: Props) {
  // The forms are separate components because each has its own hooks; the edition decides which
  // one is mounted.
  return isPregnancyApp() ? <NewChild {...props} /> : <NewRelative {...props} />;
}

function NewRelative({ item, isCdm, loading, onAddAnswer }: Props) {
  const [patientName, setPatientName] = useState('');
  // Holds the whole predefined answer and not just its id, since its fields are spread into the
  // answer later.
  const [relation, setRelation] = useState<PredefinedAnswer>();

  const answer = () => {
    // The gender follows from the relation, as this form does not ask for it. It is handed on
    // before onAddAnswer, because the facts step reads it once, when it mounts, and the answer may
    // bring that step up. A relation that yields no gender clears what was left from an earlier
    // patient.
    handOnGender(genderOfRelation(relation?.predefined_answer_id));
    // The event is tracked only for items that carry a source.
    if (item.source) trackEvent('Family member added', { source: item.source });
    onAddAnswer({ ...relation, patientName });
  };

  return (
    <StepFrame
      title={t('pre_question_define_patient_question')}
      actions={
        <StepButton isCdm={isCdm} loading={loading} disabled={!relation || !patientName} onPress={answer} />
      }
    >
      <NameField
        hint={t('pre_question_define_patient_placeholder')}
        isCdm={isCdm}
        onChange={setPatientName}
      />
      <Text style={QVTextField.style.placeholder}>{t('phr_relationType')}</Text>
      <Options item={item} isCdm={isCdm} chosen={relation ? [relation] : []} onPress={setRelation} />
    </StepFrame>
  );
}

function NewChild({ item, isCdm, loading, onAddAnswer }: Props) {
  const [patientName, setPatientName] = useState('');
  // The snake_case names of these states become the keys of the answer through shorthand
  // properties, so renaming one changes what the host receives.
  const [date_of_birth, setBirthDate] = useState('');
  const [gender, setGender] = useState<Gender | ''>('');
  const [delivery_method, setDelivery] = useState('');
  // The relation is not asked here: it is the entry of the item whose id equals CHILD. Number()
  // lets an id that arrives as text match too. If the item has no such entry, relation stays
  // undefined and the button stays disabled, whatever is filled in.
  const relation = item.predefinedAnswers?.find((one) => Number(one.predefined_answer_id) === CHILD);
  // This is the last value of the chain or the first empty one, not a boolean; it is used only
  // through its negation.
  const isComplete = relation && patientName && date_of_birth && gender && delivery_method;

  return (
    <StepFrame
      title={t('phr_add_new_child_navi')}
      actions={
        <StepButton
          isCdm={isCdm}
          loading={loading}
          disabled={!isComplete}
          onPress={() => onAddAnswer({ ...relation, patientName, delivery_method, date_of_birth, gender })}
        />
      }
    >
      <NameField hint={t('name')} isCdm={isCdm} onChange={setPatientName} />
      <QVTextField
        type="date"
        mandatory
        isCdm={isCdm}
        placeholder={t('birthdayPlaceholder')}
        minDate={earliestChildBirth().toDate()}
        maxDate={new Date()}
        onChangeText={setBirthDate}
      />
      <GenderTiles
        chosen={gender}
        onChoose={(chosen) => {
          // The state marks the tile and goes into the answer, while handOnGender keeps the choice
          // for the facts step. Both are set on each choice, so the two agree when the button is
          // pressed.
          setGender(chosen);
          handOnGender(chosen);
        }}
      />
      <Text style={QVTextField.style.placeholder}>{t('phr_method_of_birth')}</Text>
      <QVRadioList
        data={[
          { value: 'normal', label: t('delivery_method_normal') },
          { value: 'caesarean', label: t('delivery_method_caesarean') },
        ]}
        onValueChange={setDelivery}
      />
    </StepFrame>
  );
}

/**
 * The name field that both forms share. It gets no value from outside and only reports changes, so
 * the form's state follows the field and not the other way round.
 */
function NameField({
  hint,
  isCdm,
  onChange,
}: {
  hint: string;
  isCdm?: boolean;
  onChange: (name: string) => void;
}) {
  return (
    <QVTextField
      testID="patientName"
      mandatory
      removePlaceHolder
      isCdm={isCdm}
      placeholder={hint}
      onChangeText={onChange}
    />
  );
}
