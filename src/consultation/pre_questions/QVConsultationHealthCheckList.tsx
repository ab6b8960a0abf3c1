import { useState } from 'react';
import { trackStep } from '#/consultation/patient/trackStep';
import { firstWord } from '#/consultation/shared/PatientChip';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { StepFrame } from '#/ui/StepFrame';
import { useAction } from '#/ui/useAction';
import { chipsOf } from './historyLists';
import type { HistoryKind } from './missingAnswers';
import type { SubmitData } from './stepContract';

const rows = [
  { kind: 'drug', label: 'healthCheckOptDrugs' },
  { kind: 'disease', label: 'healthCheckOptDisease' },
  { kind: 'allergy', label: 'healthCheckOptAllergy' },
] as const;

type Props = {
  userData: PhrPerson;
  /** Gets a "no" for each kind that is not ticked. */
  submitData: SubmitData<Record<string, 'no'>>;
  /** Gets the ticked kinds, each of which has a step of its own. */
  updateQuestions: (kinds: HistoryKind[]) => Promise<void> | void;
};

/** Asks which lists of the medical history apply at all. */
export function QVConsultationHealthCheckList({ userData, submitData, updateQuestions }: Props) {
  const request = useAppSelector((state) => state.consultation);
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  // What is ticked goes into this record, so the title says whose it is.
  const relative = ownId && !isSameId(ownId, userData.phr_id) ? firstWord(userData.name) : undefined;
  const kinds = rows.map(({ kind }) => kind);
  // A list that the record holds must not get a "no" by default.
  const isKnown = (kind: HistoryKind) =>
    userData[`having_${kind}`] === 'yes' || chipsOf(userData, kind).length > 0;
  const [ticked, setTicked] = useState(kinds.filter(isKnown));

  const toggle = (kind: HistoryKind) =>
    setTicked(ticked.includes(kind) ? ticked.filter((other) => other !== kind) : [...ticked, kind]);

  const [submit, isSaving] = useAction(async () => {
    trackStep('Predefined Questions Submitted', request, { source: 'condition menu' });
    const denied = kinds.filter((kind) => !ticked.includes(kind));
    const answers = Object.fromEntries(denied.map((kind) => [`having_${kind}`, 'no' as const]));
    await Promise.all([denied.length > 0 && submitData(answers), updateQuestions(ticked)]);
  });

  return (
    <StepFrame
      title={relative ? t('preQsHealthCheckOf', relative) : t('preQsHealthCheck')}
      actions={<QVButton label={t('next')} loading={isSaving} onPress={submit} />}
    >
      {rows.map(({ kind, label }) => (
        <TickRow
          key={kind}
          testID={`check_${kind}`}
          label={t(label)}
          isTicked={ticked.includes(kind)}
          onPress={() => toggle(kind)}
        />
      ))}
    </StepFrame>
  );
}
