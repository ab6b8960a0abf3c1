import { medicineNames } from '#/core/medicine/medicineName';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { doseText } from '#/core/text/doseText';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { takerName } from '#/phr/shared/shortName';
import { Pressable } from '#/ui/buttons/Pressable';
import { useNow } from '#/ui/hooks/useToday';
import { RowArrow } from '#/ui/icons/RowArrow';
import { AnnouncedText } from '#/ui/text/announcements';
import { inReadingOrder } from '#/ui/text/leftToRight';
import { useAnswers } from '../answers';
import { lookAt, nameOf } from '../due';
import { ringing } from '../readReminders';
import { useReadHere } from '../useReadHere';
import { alarmsOf } from './alarmsOf';

type Props = {
  persons: PhrPerson[];
  reminders?: DrugReminder[];
  /** Who takes no medicine themselves finds those for whom they have set alarms, also while none is due. */
  namesAll: boolean;
  onOpen: (phrId?: PhrId) => void;
};

/** Who comes after a ring that they have wiped away finds whose it was, and the way there. */
export function DueOfOthers({ persons, reminders = [], namesAll, onOpen }: Props) {
  const answers = useAnswers('drugReminders');
  const now = useNow();
  const others = persons.map(({ phr_id }) => {
    const own = ringing(reminders, phr_id);
    const { shown, isDue } = lookAt(
      own.flatMap((one) => alarmsOf(one, now)),
      { now, answers },
    );
    return { phr_id, own, shown: isDue ? shown : [] };
  });
  useReadHere(
    'drugReminders',
    others.flatMap(({ shown }) => shown),
  );
  return others.map(({ phr_id, own, shown: [first, ...more] }) => {
    if (!first && !(namesAll && own.length > 0)) return null;
    // Only the card of the person on show asks: a question here would be taken for theirs.
    const text = first
      ? [inReadingOrder(nameOf(first, ...more)), t('dueUnrecorded')].join('\n')
      : inReadingOrder(doseText(takerName(phr_id), medicineNames(own)));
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
