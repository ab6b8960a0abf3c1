import { View } from 'react-native';

import type { Pregnancy } from '#/core/records/pregnancy';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { monthNames } from '#/core/time/dates';
import { dayOf } from '#/core/time/days';
import { untilBirth } from '#/pregnancy/shared/untilBirth';
import { Text } from '#/ui/text/Text';

/** The time until the mother's own due date, whichever week she reads about. Without one it follows that week. */
export function Countdown({ pregnancy }: { pregnancy: Pregnancy }) {
  const due = dayOf(pregnancy.expected_date_of_birth);
  return (
    <View style={styles.lines}>
      <Text testID="weeks_left" style={styles.weeks}>
        {untilBirth(pregnancy)}
      </Text>
      {due.isValid() && (
        <Text
          testID="due_day"
          style={styles.due}
        >{`${t('pregnancy_due_date')} ${due.format('DD')} ${monthNames.ar[due.month()]}`}</Text>
      )}
    </View>
  );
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
