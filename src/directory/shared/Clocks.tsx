import type { DirectoryLocation } from '#/core/records/directory';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDate, formatDateToString, halfOfDay } from '#/core/time/dates';
import { Text } from '#/ui/text/Text';
import { phoneClock } from './placeClock';

type Props = { country: DirectoryLocation['country']; day?: string; hour?: string };

/** The hour of a video visit on the phone's clock, where that is another than the doctor's. */
export function Clocks({ country, day, hour }: Props) {
  const here = day && hour ? phoneClock(day, hour, country?.id) : undefined;
  if (!here) return null;
  return (
    <Text style={styles.here}>
      {t(
        'onYourClock',
        formatDateToString(here).dateLabel,
        `${formatDate(here, 'hh:mm')} ${halfOfDay(here.hour())}`,
      )}
    </Text>
  );
}

const styles = createStyles({
  here: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
});
