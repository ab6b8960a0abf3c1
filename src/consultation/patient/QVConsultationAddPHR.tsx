/*
 * Collects a name, a birth date, a relation and, where the relation calls for it, a gender, and
 * saves them as a new person. The entries live in one `useFields` record, from which the visible
 * questions and the state of the button are worked out on each render. After a successful save the
 * caller's `onComplete` is awaited, and then the form closes itself.
 */
import { Keyboard } from 'react-native';
import type { PhrPerson, PhrRelationType } from '#/core/records/health';
import type { ScreenProps } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { addPerson } from '#/phr/shared/addPerson';
import { earliestChildBirth } from '#/phr/shared/age';
import { CHILD, genderOfRelation, isGenderAsked, OTHER } from '#/phr/shared/relations';
import { QVButton } from '#/ui/buttons/QVButton';
import type { Gender } from '#/ui/choices/QVGenderSelector';
import { QVTextField } from '#/ui/fields/QVTextField';
import { closeScreen } from '#/ui/frame/closeScreen';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { useFields } from '#/ui/hooks/useFields';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { ReplyView } from '#/ui/status/ReplyView';
import { Text } from '#/ui/text/Text';
import { DropDawnMenu } from './DropDawnMenu';
import { TwoChoices } from './TwoChoices';

/**
 * The returned promise holds back the closing of the form. Opened without params, the form saves
 * and closes just the same.
 */
type Params =
  | { onComplete?: (phrId: number | undefined, name: string | undefined, person: PhrPerson) => Promise<void> }
  | undefined;

/**
 * The relation is kept as a whole object, since the dropdown shows its name while the request
 * needs its id.
 */
type Described = { name: string; birthDate: string; relationType?: PhrRelationType; gender?: Gender };

/** Adds the patient to the health record: somebody of the family, in the pregnancy edition a child. */
export function QVConsultationAddPHR({ navigation, route }: ScreenProps<Params>) {
  const isChildOnly = isPregnancyApp();
  const [described, change] = useFields<Described>({ name: '', birthDate: '' });
  const { name, birthDate, relationType, gender } = described;
  // In the pregnancy edition the relation is fixed, so its question is left out below and this is
  // never undefined.
  const relation = isChildOnly ? CHILD : relationType?.phr_relation_type_id;
  const asksGender = isGenderAsked(relation);
  // Spaces alone do not count as a name. The trimming is for this check only; the name is sent as
  // typed.
  const isDescribed = name.trim() !== '' && birthDate !== '' && relation !== undefined;
  // A gender is required only while its question is shown, or the button would stay disabled with
  // nothing left to fill in.
  const isComplete = isDescribed && (!asksGender || gender !== undefined);

  const [submitPhr, isSaving] = useAction(async () => {
    Keyboard.dismiss();
    // A gender chosen earlier is ignored once the relation no longer asks for it: after switching
    // from "Other" to "Mother", the relation decides and 'female' is sent. 'male' stands in where
    // the relation gives none.
    const fields = {
      first_name: name,
      last_name: '',
      date_of_birth: birthDate,
      gender: asksGender ? gender : (genderOfRelation(relation) ?? 'male'),
      phr_relation_type_id: relation,
    };
    const response = await addPerson(fields);
    // A 200 without data counts as a failure too. The form stays open with its entries, ready for
    // another try.
    if (response.code !== 200 || !response.data) return showAllResponseMessage(response);
    const person = response.data;
    // Whoever left the form during the save is not pulled on to the next step, although the person
    // has been saved.
    if (navigation.isFocused()) await route.params?.onComplete?.(person.phr_id, person.name, person);
    // Who comes back from the next step finds the person in the list.
    closeScreen({ navigation, route });
  });

  return (
    <QVConsultationTemplate>
      <StepFrame
        title={
          <>
            {t(pregnancyValue('phr_add_new_child_navi', 'consAddPhrTitle'))}
            <Text style={styles.subtitle}>{` (${t('consAddPhrSubtitle')})`}</Text>
          </>
        }
        titleID="consAddPhrTitle"
        actions={<QVButton label={t('add')} disabled={!isComplete} loading={isSaving} onPress={submitPhr} />}
      >
        <QVTextField
          testID="name"
          mandatory
          placeholder={t('name')}
          defaultValue={name}
          onChangeText={(text) => change({ name: text })}
        />
        <QVTextField
          type="date"
          mandatory
          testID="birthdayPlaceholder"
          upperPlaceHolder={t('pre_question_age_question')}
          placeholder={t('birthdayPlaceholder')}
          maxDate={new Date()}
          minDate={isChildOnly ? earliestChildBirth().toDate() : undefined}
          defaultValue={birthDate}
          onChangeText={(date) => change({ birthDate: date })}
        />
        {!isChildOnly && (
          <Relations chosen={relationType} onChoose={(type) => change({ relationType: type })} />
        )}
        {asksGender && <GenderPicker chosen={gender} onChoose={(chosen) => change({ gender: chosen })} />}
      </StepFrame>
    </QVConsultationTemplate>
  );
}

/**
 * `chosen` may be undefined before the first answer, but `onChoose` never passes undefined on.
 */
type ChoiceProps<Value> = { chosen: Value; onChoose: (value: NonNullable<Value>) => void };

/**
 * The relations come from their own reading of the member, so only this part of the form waits for
 * the reply; the name and the date can be filled in meanwhile.
 */
function Relations({ chosen, onChoose }: ChoiceProps<PhrRelationType | undefined>) {
  const member = useReply(() => readMember());
  // `Number` lets an id that arrives as text match as well.
  const isOther = (type: PhrRelationType) => Number(type.phr_relation_type_id) === OTHER;
  const types = member.data?.phrRelationTypes ?? [];
  // "Other" goes last and the rest keep their order: Other, Mother, Uncle becomes Mother, Uncle,
  // Other.
  const list = [...types.filter((type) => !isOther(type)), ...types.filter(isOther)];
  return (
    <ReplyView reply={member}>
      {() => list.length > 0 && <DropDawnMenu list={list} selectedObj={chosen} onSelect={onChoose} />}
    </ReplyView>
  );
}

/**
 * Each value is both the translation key of its label and what is sent to the server.
 */
function GenderPicker(props: ChoiceProps<Gender | undefined>) {
  const options = (['male', 'female'] as const).map((value) => ({ value, label: t(value) }));
  return <TwoChoices question={t('gender')} options={options} {...props} />;
}

const styles = createStyles({
  subtitle: { color: '$gray3', fontFamily: '$fontRegularNew', fontSize: '$14n' },
});
