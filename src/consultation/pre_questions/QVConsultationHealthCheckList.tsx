import { useState } from 'react';
import { trackStep } from '#/consultation/patient/trackStep';
import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import type { PersonChange } from '#/phr/shared/changePerson';
import { isUnanswered, rowsOf } from '#/phr/shared/recordLists';
import { otherName } from '#/phr/shared/shortName';
import type { HistoryKind } from '#/questionnaires/shared/commonEntries';
import { unlisted } from '#/reminders/shared/medicinesNow';
import { QVButton } from '#/ui/buttons/QVButton';
import { TickRow } from '#/ui/choices/TickRow';
import { StepFrame } from '#/ui/frame/StepFrame';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';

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

/**
 * Asks which lists of the medical history apply at all. "None" is ticked like them, as in their own steps: a second press
 * on the button of the step before would deny them all unread.
 */
export function QVConsultationHealthCheckList({ userData, save, updateQuestions }: Props) {
  const request = useAppSelector((state) => state.consultation);
  // What is ticked goes into this record, so the title says whose it is.
  const relative = otherName(userData.phr_id);
  // What is recorded or may be taken is neither denied nor deleted here: its own step shows it.
  const isListed = (kind: HistoryKind) =>
    Boolean(rowsOf(userData, kind)?.length || unlisted(userData, kind).length);
  const kinds = rows.map(({ kind }) => kind);
  const known = kinds.filter((kind) => isListed(kind) || userData[`having_${kind}`] === 'yes');
  const [chosen, setChosen] = useState<HistoryKind[]>();
  const [isDenied, setIsDenied] = useState(false);
  const ticked = chosen ?? known;

  const asked = kinds.filter((kind) => ticked.includes(kind) || isListed(kind));

  // What only the app has ticked denies nothing, whoever has touched it: the others are asked about too.
  const isByApp = asked.length > 0 && ticked.every((kind) => known.includes(kind));
  const isOpen = (kind: HistoryKind) => isByApp && isUnanswered(userData, kind);

  const toggle = (kind: HistoryKind) => {
    setChosen(ticked.includes(kind) ? ticked.filter((other) => other !== kind) : [...ticked, kind]);
    setIsDenied(false);
  };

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
      actions={
        <QVButton
          label={t('next')}
          disabled={asked.length === 0 && !isDenied}
          loading={isSaving}
          onPress={submit}
        />
      }
    >
      <Text style={styles.note}>{t('restIsNone')}</Text>
      {rows.map(({ kind, label }) => (
        <TickRow
          key={kind}
          testID={`check_${kind}`}
          label={t(label)}
          isTicked={ticked.includes(kind)}
          onPress={() => toggle(kind)}
        />
      ))}
      {asked.length === 0 && (
        <TickRow label={t('noneOfThese')} isTicked={isDenied} onPress={() => setIsDenied(!isDenied)} />
      )}
    </StepFrame>
  );
}

const styles = createStyles({ note: { color: '$gray2', fontSize: '$13n', lineHeight: 24 } });
