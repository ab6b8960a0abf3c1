import dayjs from 'dayjs';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { namedDay, timeOfDay } from '#/core/utils/dates';
import { AnnouncedText } from '#/ui/text/announcements';

/** Says that nobody answers, and of which time is what shows in place of an answer. */
export function ReadBefore({ at }: { at: number }) {
  const time = dayjs(at);
  return (
    <AnnouncedText style={styles.note}>{t('readBefore', namedDay(time), timeOfDay(time))}</AnnouncedText>
  );
}

const styles = createStyles({
  note: {
    paddingHorizontal: 16,
    paddingVertical: 10,
    backgroundColor: '$red3',
    fontSize: '$13n',
    lineHeight: 24,
  },
});
