import dayjs, { type Dayjs } from 'dayjs';
import { View } from 'react-native';

import { medicineName } from '#/core/medicine/medicineName';
import type { DrugReminder } from '#/core/records/reminders';
import { HOURS_TO_ASK_ABOUT_DOSE } from '#/core/settings/medicalFigures';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { useNow } from '#/ui/hooks/useToday';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { keepAnswer, useAnswers, useResting } from '../answers';
import { type Alarm, lastDosesIn, type Notice, whenOf } from '../due';
import { sayRecorded } from '../recordedLate';
import { alarmsOf } from './alarmsOf';

/** `onCard` are the alarms of all that the card asks about. */
type Props = { reminder: DrugReminder; onCard: (now: Dayjs) => Alarm[]; notice?: Notice };

/** What is known of the last doses from when the card no longer tells them until the next day's. */
export function LastDose({ reminder, onCard, notice }: Props) {
  const answers = useAnswers('drugReminders');
  const isResting = useResting('drugReminders') !== undefined;
  const now = useNow();
  const name = medicineName(reminder);
  const reminderId = reminder.qvo_drug_reminder_id;
  const alarms = alarmsOf(reminder, now);
  // Of a monthly medicine the servers name only the next day.
  const former = Object.entries(answers).flatMap(([key, answer]) => {
    const [id, , day] = key.split('/');
    const isOther = id !== String(reminderId) || alarms.some((alarm) => alarm.key === key);
    return isOther || !day || !answer ? [] : { key, reminderId, name, day, at: dayjs(answer.at) };
  });
  const asking = { now, hours: HOURS_TO_ASK_ABOUT_DOSE, answers, notice };
  return lastDosesIn([...former, ...alarms], onCard(now), asking).map((last) => {
    const answer = answers[last.key];
    const state = t(!answer ? 'doseNotAnswered' : answer.isDone ? 'doseTaken' : 'skipped');
    const when = whenOf(last, now);
    const keep = () => {
      const taken = { at: last.at.valueOf(), isDone: true, name: last.name };
      keepAnswer('drugReminders', last.key, answer ? undefined : taken);
      announce(`${name}, ${when}: ${t(answer ? 'doseNotAnswered' : 'doseTaken')}`);
    };
    const label = answer ? t('takeBack') : t('medicineAtHour', t('noteDoseTaken'), when);
    return (
      <View key={last.key} testID="last_dose" style={styles.row}>
        <Text style={styles.text}>{doseText(`${when}: ${state}`, sayRecorded(answer))}</Text>
        {alarms.some(({ key }) => key === last.key) && (
          <TextButton
            label={label}
            takesAway={Boolean(answer)}
            disabled={isResting}
            style={styles.button}
            accessibilityLabel={`${label}: ${name}`}
            onPress={keep}
          />
        )}
      </View>
    );
  });
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  button: { flexShrink: 1, borderWidth: 1, borderColor: '$primaryColor', borderRadius: 12 },
  text: { flex: 1, minWidth: 150, color: '$gray2', fontSize: '$11n', lineHeight: 22 },
});
