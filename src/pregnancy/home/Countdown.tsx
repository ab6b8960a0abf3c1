import dayjs from 'dayjs';
import { View } from 'react-native';

import type { Pregnancy } from '#/core/records/pregnancy';
import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { currentWeek, FULL_TERM_WEEKS } from '#/pregnancy/shared/weeks';
import { Text } from '#/ui/Text';

/** The weeks until the birth: the mother's own, or else those after the selected week. */
export function Countdown({
  pregnancy,
  selectedWeek,
}: {
  pregnancy: Pregnancy | null;
  selectedWeek: number;
}) {
  const week = pregnancy?.approximate_age_of_pregnancy ? currentWeek(pregnancy) : selectedWeek;
  const due = dayjs(pregnancy?.expected_date_of_birth ?? '');
  return (
    <View style={styles.lines}>
      <Text testID="weeks_left" style={styles.weeks}>
        {week === FULL_TERM_WEEKS
          ? t('ExpectedBirth')
          : `${t('tillBairth')} ${counted('weeksCounted', FULL_TERM_WEEKS - week)}`}
      </Text>
      {due.isValid() && (
        <Text
          testID="due_day"
          style={styles.due}
        >{`${t('pregnancy_due_date')} ${arabicDay(due.toDate())}`}</Text>
      )}
    </View>
  );
}

/** "05 مارس", with the digits that the rest of the app shows. */
function arabicDay(date: Date): string {
  return new Intl.DateTimeFormat('ar-u-nu-latn', { day: '2-digit', month: 'long' }).format(date);
}

const styles = createStyles({
  lines: { paddingHorizontal: 16 },
  weeks: {
    color: 'white',
    fontFamily: '$fontBoldNew',
    fontSize: '$16n',
    lineHeight: 30,
    textAlign: 'center',
  },
  due: { color: 'white', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
