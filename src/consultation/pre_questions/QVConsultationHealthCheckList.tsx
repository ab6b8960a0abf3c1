import { useState } from 'react';
import { trackStep } from '#/consultation/patient/trackStep';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { isSameId } from '#/core/utils/ids';
import { givenName } from '#/core/utils/people';
import type { PersonChange } from '#/phr/shared/changePerson';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { askFirst } from '#/ui/overlays/askFirst';
import { chipsOf, listAnswer } from './historyLists';
import type { HistoryKind } from './missingAnswers';

const rows = [
  { kind: 'drug', label: 'healthCheckOptDrugs' },
  { kind: 'disease', label: 'healthCheckOptDisease' },
  { kind: 'allergy', label: 'healthCheckOptAllergy' },
] as const;

type Props = {
  userData: PhrPerson;
  /** Gets a "no" for each kind that is not ticked, and tells whether it is saved. */
  save: (answer: PersonChange) => Promise<boolean>;
  /** Gets the ticked kinds, each of which has a step of its own. */
  updateQuestions: (kinds: HistoryKind[]) => Promise<void> | void;
};

/** Asks which lists of the medical history apply at all. */
export function QVConsultationHealthCheckList({ userData, save, updateQuestions }: Props) {
  const request = useAppSelector((state) => state.consultation);
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  // What is ticked goes into this record, so the title says whose it is.
  const relative = ownId && !isSameId(ownId, userData.phr_id) ? givenName(userData.name) : undefined;
  const kinds = rows.map(({ kind }) => kind);
  // A list that the record holds must not get a "no" by default.
  const isKnown = (kind: HistoryKind) =>
    userData[`having_${kind}`] === 'yes' || chipsOf(userData, kind).length > 0;
  const [ticked, setTicked] = useState(kinds.filter(isKnown));

  const toggle = (kind: HistoryKind) =>
    setTicked(ticked.includes(kind) ? ticked.filter((other) => other !== kind) : [...ticked, kind]);

  const denied = kinds.filter((kind) => !ticked.includes(kind));
  const deleted = denied.flatMap((kind) => chipsOf(userData, kind).map(({ title }) => title));

  const [submit, isSaving] = useAction(async () => {
    trackStep('Predefined Questions Submitted', request, { source: 'condition menu' });
    const answers = denied.map((kind) => listAnswer(kind, chipsOf(userData, kind), []).lists);
    if (denied.length > 0 && !(await save({ lists: Object.assign({}, ...answers) }))) return;
    await updateQuestions(ticked);
  });
  const next = () => {
    if (deleted.length === 0) submit();
    else askFirst({ title: t('phrDeleteMessage'), body: deleted.join(', ') }, submit);
  };

  return (
    <StepFrame
      title={relative ? t('preQsHealthCheckOf', relative) : t('preQsHealthCheck')}
      actions={<QVButton label={t('next')} loading={isSaving} onPress={next} />}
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
