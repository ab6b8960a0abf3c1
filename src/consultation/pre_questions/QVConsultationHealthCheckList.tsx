import { useState } from 'react';
import { trackStep } from '#/consultation/patient/trackStep';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import type { PersonChange } from '#/phr/shared/changePerson';
import { isUnanswered, rowsOf } from '#/phr/shared/recordLists';
import { shortName } from '#/phr/shared/shortName';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import type { HistoryKind } from './missingAnswers';

const rows = [
  { kind: 'drug', label: 'healthCheckOptDrugs' },
  { kind: 'disease', label: 'healthCheckOptDisease' },
  { kind: 'allergy', label: 'healthCheckOptAllergy' },
] as const;

type Props = {
  userData: PhrPerson;
  /** Gets a "no" for each kind that does not apply, and tells whether it is saved. */
  save: (answer: PersonChange) => Promise<boolean>;
  /** Gets the kinds that do, each of which has a step of its own. */
  updateQuestions: (kinds: HistoryKind[]) => Promise<void> | void;
};

/** Asks which lists of the medical history apply at all. */
export function QVConsultationHealthCheckList({ userData, save, updateQuestions }: Props) {
  const request = useAppSelector((state) => state.consultation);
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  // What is ticked goes into this record, so the title says whose it is.
  const relative = ownId && !isSameId(ownId, userData.phr_id) ? shortName(userData.name) : undefined;
  // What is recorded is neither denied nor deleted here: its own step shows it.
  const isListed = (kind: HistoryKind) => Boolean(rowsOf(userData, kind)?.length);
  const kinds = rows.map(({ kind }) => kind);
  const known = kinds.filter((kind) => isListed(kind) || userData[`having_${kind}`] === 'yes');
  const [chosen, setChosen] = useState<HistoryKind[]>();
  const ticked = chosen ?? known;

  const asked = kinds.filter((kind) => ticked.includes(kind) || isListed(kind));

  // What only the app has ticked denies nothing: the others are asked about too.
  const isOpen = (kind: HistoryKind) => !chosen && asked.length > 0 && isUnanswered(userData, kind);

  const toggle = (kind: HistoryKind) =>
    setChosen(ticked.includes(kind) ? ticked.filter((other) => other !== kind) : [...ticked, kind]);

  const [submit, isSaving] = useAction(async () => {
    trackStep('Predefined Questions Submitted', request, { source: 'condition menu' });
    const applying = kinds.filter((kind) => asked.includes(kind) || isOpen(kind));
    const denied = kinds.filter((kind) => !applying.includes(kind));
    const lists = Object.fromEntries(denied.map((kind) => [kind, 'none' as const]));
    if (denied.length > 0 && !(await save({ lists }))) return;
    await updateQuestions(applying);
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
