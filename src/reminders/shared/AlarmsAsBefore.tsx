import dayjs from 'dayjs';

import { medicineNames } from '#/core/medicine/medicineName';
import { type Consultation, recommendedAt } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { DAYS_TO_TELL_OF_ADVICE } from '#/core/settings/medicalFigures';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { writtenDay } from '#/core/utils/dates';
import { localMoment } from '#/core/utils/moments';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { askWhich } from '#/ui/overlays/askFirst';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { Text } from '#/ui/text/Text';
import { type Answers, alarmWasSet, useAnswers } from '../answers';
import { alarmsOf } from '../drugs/alarmsOf';
import { openOf } from '../due';
import { adviceFor, lastPrescribed } from '../prescribed/recommended';
import { ringing } from '../readReminders';
import { remindedMedicine } from './sameMedicine';

type Props = {
  /** A consultation in which a doctor has recommended something. */
  advice: Consultation;
  phrId?: PhrId;
  /** On their own page: those of which nothing else is said. There it is answered. */
  reminders?: DrugReminder[];
  /** Leads to what the doctor wrote, or from there to the alarms. */
  onPress: () => void;
  style?: { marginBottom: number };
};

/**
 * Alarms know nothing of what a doctor has written since, and go on calling for what was stopped. Only whoever reads it can say
 * what it means for them.
 */
export function AlarmsAsBefore({ advice, phrId, reminders, onPress, style }: Props) {
  const answers = useAnswers('drugReminders');
  const all = useAppSelector((state) => state.phrData.reminders?.all);
  const at = localMoment(recommendedAt(advice));
  const isNew = dayjs().diff(at, 'day') < DAYS_TO_TELL_OF_ADVICE;
  const alarms = isNew
    ? ringing(reminders ?? all, phrId).filter((one) => isAsBefore(one, advice, at.valueOf(), answers))
    : [];
  if (alarms.length === 0) return null;
  const question = t('alarmIsAsBefore', writtenDay(at));
  const names = inReadingOrder(medicineNames(alarms));
  const answer = async () => {
    const answers: [string, boolean][] = [
      [t('alarmStays'), true],
      [t('show_consultation_recommendation'), false],
    ];
    const stays = await askWhich(question, answers, names);
    if (stays === false) onPress();
    // As if it had been set anew. What has rung is still open.
    for (const one of stays ? alarms : [])
      alarmWasSet('drugReminders', one.qvo_drug_reminder_id, openOf(alarmsOf(one, dayjs())));
  };
  return (
    <Pressable testID="alarms_as_before" onPress={reminders ? answer : onPress} style={[styles.row, style]}>
      <Text style={styles.text}>{`${question}\n${names}`}</Text>
      <RowArrow />
    </Pressable>
  );
}

/** Until it was set anew, or the same doctor has prescribed just that. Who takes a dose by habit has answered nothing. */
function isAsBefore(alarm: DrugReminder, advice: Consultation, at: number, answers: Answers): boolean {
  const isSetSince = Number(answers[alarm.qvo_drug_reminder_id]?.at) > at;
  const isPrescribed = lastPrescribed(remindedMedicine(alarm), [advice]).length > 0;
  return !isSetSince && !(isPrescribed && !adviceFor(alarm, [advice]).isNewer);
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 44,
    padding: 16,
    borderWidth: 1,
    borderColor: '$primaryColor',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  text: { flex: 1, fontSize: '$13n', lineHeight: 24 },
});
