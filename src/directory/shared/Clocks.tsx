import { View } from 'react-native';

import type { DirectoryLocation } from '#/core/records/directory';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { formatDate, formatDateToString, halfOfDay } from '#/core/utils/dates';
import { Text } from '#/ui/text/Text';
import { phoneClock } from './placeClock';

/** While nobody has chosen an hour, only the place is named. */
type Props = { country: DirectoryLocation['country']; day?: string; hour?: string };

/** By whose clock the hour of a video visit is meant, and what the phone's own shows then. */
export function Clocks({ country, day, hour }: Props) {
  if (!country?.name) return null;
  const here = day && hour ? phoneClock(day, hour, country.id) : undefined;
  return (
    <View>
      <Text style={styles.place}>{t('clockOf', country.name)}</Text>
      {here && (
        <Text style={styles.here}>
          {t(
            'onYourClock',
            formatDateToString(here).dateLabel,
            `${formatDate(here, 'hh:mm')} ${halfOfDay(here.hour())}`,
          )}
        </Text>
      )}
    </View>
  );
}

const styles = createStyles({
  place: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  here: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
});
