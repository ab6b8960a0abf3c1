import type { PhrId, PhrPerson } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { Pressable } from '#/ui/buttons/Pressable';
import { useNow } from '#/ui/hooks/useToday';
import { RowArrow } from '#/ui/icons/RowArrow';
import { AnnouncedText } from '#/ui/text/announcements';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { useAnswers } from '../answers';
import { lookAt, nameOf } from '../due';
import { useReadHere } from '../useReadHere';
import { alarmsOf } from './alarmsOf';

type Props = { persons: PhrPerson[]; reminders?: DrugReminder[]; onOpen: (phrId?: PhrId) => void };

/** Who comes after a ring that they have wiped away finds whose it was, and the way there. */
export function DueOfOthers({ persons, reminders = [], onOpen }: Props) {
  const answers = useAnswers('drugReminders');
  const now = useNow();
  const due = persons.flatMap(({ phr_id }) => {
    const alarms = reminders
      .filter((one) => isSameId(one.phr_id, phr_id))
      .flatMap((one) => alarmsOf(one, now));
    const { shown, isDue } = lookAt(alarms, { now, answers });
    return isDue ? [{ phr_id, shown }] : [];
  });
  useReadHere(
    'drugReminders',
    due.flatMap(({ shown }) => shown),
  );
  return due.map(({ phr_id, shown: [first, ...more] }) => {
    if (!first) return null;
    // Only the card of the person on show asks: a question here would be taken for theirs.
    const text = [inReadingOrder(nameOf(first, ...more)), t('doseNotAnswered')].join('\n');
    return (
      <Pressable key={phr_id} testID={`due_${phr_id}`} onPress={() => onOpen(phr_id)} style={styles.row}>
        <AnnouncedText style={styles.text}>{text}</AnnouncedText>
        <RowArrow />
      </Pressable>
    );
  });
}

const styles = createStyles({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginBottom: 8,
    padding: 16,
    borderWidth: 1,
    borderColor: '$primaryColor',
    borderRadius: 12,
  },
  text: { flex: 1, fontSize: '$13n', lineHeight: 24 },
});
