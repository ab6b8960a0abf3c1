import { useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { genderAndAge } from '#/phr/shared/age';
import type { ExtraRelation, PredefinedAnswer } from '#/questionnaires/shared/preQuestions';
import type { StepProps } from '#/questionnaires/shared/stepContract';
import { AddRow } from '#/ui/buttons/AddRow';
import { TickRow } from '#/ui/choices/TickRow';
import { StepFrame } from '#/ui/frame/StepFrame';
import { StepButton } from '../StepButton';
import { handOnGender } from './handOnGender';

/** Asks who the patient is. The last entry stands for somebody new, and answers at once. */
export function QVSelectPatient({ item, phrId, isCdm, onAddAnswer }: StepProps<'selectPatient'>) {
  const member = useAppSelector((state) => state.loggedUser);
  const consultation = useAppSelector((state) => state.consultation);
  const entries = item.predefinedAnswers ?? [];
  const [pressed, setPressed] = useState<string>();
  const wanted = pressed ?? (phrId && String(phrId));
  // Nobody is chosen unasked, not even the only one: who asks for a child first has no family here yet.
  const chosen = entries.find((entry) => nameOf(entry) === wanted);

  const whose = {
    source: 'Q&A',
    'consultation-id': consultation?.id,
    'member-id': member?.member_id,
    country: member?.country_id,
    medium: consultation?.medium,
  };
  const announce = useEffectEvent(() => {
    if (consultation?.id && consultation.medium) trackEvent('Consultation Phr Selection Presented', whose);
  });
  useEffect(() => announce(), []);

  /** A grandson often has his grandfather's name. */
  const namesakeDetail = ({ phr_id, answer }: PredefinedAnswer) => {
    if (entries.filter((entry) => entry.answer === answer).length < 2) return undefined;
    return genderAndAge(member?.phrs?.find((person) => isSameId(person.phr_id, phr_id)) ?? {});
  };

  const confirm = () => {
    // What was chosen for an earlier patient must not be offered for this one.
    if (chosen?.phr_id) handOnGender(undefined);
    onAddAnswer({ ...chosen });
    if (consultation)
      trackEvent('Consultation Phr Selection Submitted', { ...whose, 'phr-id': chosen?.phr_id });
  };

  const addPerson = () => {
    // Who comes back then finds the new person chosen.
    setPressed(undefined);
    onAddAnswer({ ...entries.at(-1) });
  };

  return (
    <StepFrame
      title={t(item.question ?? 'pre_question_select_patient_question')}
      actions={<StepButton isCdm={isCdm} disabled={!chosen} onPress={confirm} />}
    >
      <View accessibilityRole="radiogroup">
        {entries.slice(0, -1).map((entry) => (
          <TickRow
            key={nameOf(entry)}
            label={entry.answer ?? ''}
            detail={detailOf(entry, item.extraRelations) ?? namesakeDetail(entry)}
            isRound
            isCdm={isCdm}
            isTicked={entry === chosen}
            onPress={() => setPressed(nameOf(entry))}
          />
        ))}
      </View>
      <AddRow
        label={t(pregnancyValue('phr_list_add_child', 'addNewPerson'))}
        isCdm={isCdm}
        onPress={addPerson}
      />
    </StepFrame>
  );
}

const nameOf = ({ phr_id, answer }: PredefinedAnswer) => String(phr_id ?? answer);

/** Hosts may tell more of a person. */
function detailOf({ phr_id }: PredefinedAnswer, details: ExtraRelation[] = []): string | undefined {
  const told = phr_id && details.find((one) => one.phr_id === phr_id);
  if (!told) return undefined;
  return [told.gender && t(told.gender), told.age && counted('yearsCounted', told.age)]
    .filter(Boolean)
    .join(' · ');
}
