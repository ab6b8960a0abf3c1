import dayjs from 'dayjs';
import { useEffect } from 'react';
import { events } from '#/core/events';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { namedDay, timeOfDay } from '#/core/utils/dates';
import { useIsInFront } from '#/ui/hooks/useIsInFront';
import { AnnouncedText } from '#/ui/text/announcements';

const TRY_AGAIN = 15_000;

/**
 * Says that nobody answers, and of which time is what shows in place of an answer. A weak line loses one request, and
 * the phone has a network all the time: nothing else tells that the next would arrive.
 */
export function ReadBefore({ at }: { at: number }) {
  // Behind another screen it is not read again, and would only have that one ask anew.
  const isInFront = useIsInFront();
  useEffect(() => {
    if (!isInFront) return;
    const timer = setInterval(() => events.emit('lineIsBack'), TRY_AGAIN);
    return () => clearInterval(timer);
  }, [isInFront]);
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
