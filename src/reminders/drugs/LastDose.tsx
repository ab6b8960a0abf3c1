import dayjs from 'dayjs';
import { View } from 'react-native';

import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import { Constants } from '#/core/settings/constants';
import { CLOSE_DOSES } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { askWhich } from '#/ui/overlays/askFirst';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { answeredOf, useResting } from '../answers';
import type { Card } from '../DueCard';
import { type Alarm, answerDose, asTheyStand, lastRound, nameOf, whenOf } from '../due';
import { ringingFor } from '../readReminders';
import { sayRecorded } from '../recordedLate';
import { remindedMedicine } from '../shared/sameMedicine';
import { alarmsOf } from './alarmsOf';
import { alarmName } from './sayAlarm';

type Props = { reminder: DrugReminder; card: Card };

/** What is known of the last doses from when the card no longer tells them until the next day's. */
export function LastDose({ reminder, card: { now, answers, shown, answered } }: Props) {
  const isResting = useResting('drugReminders') !== undefined;
  const reminderId = reminder.qvo_drug_reminder_id;
  const name = medicineName(reminder);
  // What was known of a deleted alarm of it stands here, too, and may be of another strength.
  const ownName = alarmName(reminder);
  const alarms = asTheyStand(alarmsOf(reminder, now), answers);
  const isIn = (doses: Alarm[], key: string) => doses.some((one) => one.key === key);
  // Of a monthly medicine the servers name only the next day.
  const former = answeredOf(reminderId, answers)
    .filter(({ key }) => !isIn(alarms, key))
    .map((answer) => ({
      ...{ key: answer.key, reminderId, name: answer.name ?? ownName, answer, at: dayjs(answer.at) },
    }));
  const last = lastRound([...former, ...alarms], now);
  const untold = last.filter(({ key }) => !isIn(shown, key) && !isIn(answered, key));
  return untold.map((dose) => {
    const { key, answer } = dose;
    const state = t(!answer ? 'doseNotAnswered' : answer.isDone ? 'doseTaken' : 'skipped');
    const when = whenOf(dose.at, now);
    const keep = async () => {
      const takenAt = answer ? now.valueOf() : await askWhenTaken(dose, reminder);
      if (!takenAt) return;
      answerDose('drugReminders', dose, answer ? undefined : true, takenAt);
      announce(`${name}, ${whenOf(dose.at, dayjs())}: ${t(answer ? 'doseNotAnswered' : 'doseTaken')}`);
    };
    const label = answer ? t('takeBack') : t('medicineAtHour', t('noteDoseTaken'), when);
    return (
      <View key={key} testID="last_dose" style={styles.row}>
        <Text style={styles.text}>
          {doseText(dose.name !== ownName && dose.name, `${when}: ${state}`, sayRecorded(answer))}
        </Text>
        {isIn(alarms, key) && (
          <TextButton
            label={label}
            takesAway={Boolean(answer)}
            disabled={isResting}
            style={styles.button}
            accessibilityLabel={`${label}: ${answer ? nameOf(dose) : name}`}
            onPress={keep}
          />
        )}
      </View>
    );
  });
}

/** Most who answer in the evening for the whole day gave each dose at its hour. Else the next one may come too soon. */
async function askWhenTaken(dose: Alarm, reminder: DrugReminder): Promise<number | undefined> {
  const now = dayjs();
  const { all = [reminder] } = Constants.store?.getState().phrData.reminders ?? {};
  const alarms = ringingFor(remindedMedicine(reminder), all, reminder.phr_id);
  const later = alarms.flatMap((one) => alarmsOf(one, now).filter(({ at }) => at.isAfter(dose.at)));
  const toNext = Math.min(...later.map(({ at }) => at.diff(dose.at)));
  const sinceThen = now.diff(dose.at);
  if (sinceThen > toNext || sinceThen <= toNext * CLOSE_DOSES) return now.valueOf();
  // Left open overnight, "today" would be taken for this morning's dose, and "now" is when it is answered.
  for (;;) {
    const when = whenOf(dose.at, dayjs());
    const answers: [string, () => number][] = [
      [t('takenAtItsHour', when), () => dose.at.valueOf()],
      [t('takenJustNow'), Date.now],
    ];
    const takenAt = await askWhich(t('whenWasDoseTaken'), answers, dose.name);
    if (!takenAt || when === whenOf(dose.at, dayjs())) return takenAt?.();
  }
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  button: { flexShrink: 1, borderWidth: 1, borderColor: '$primaryColor', borderRadius: 12 },
  text: { growsFrom: 150, color: '$gray2', fontSize: '$11n', lineHeight: 22 },
});
