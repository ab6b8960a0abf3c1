import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { leftToRight } from '#/ui/leftToRight';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

/** The line under a sheet's heading that says when. */
export function DateAndTime({ date, time }: { date: string; time: string }) {
  const tint = themeValue('$gray3');
  return (
    <View style={styles.row}>
      <QVImage source="ic_calendar_reskin" tintColor={tint} style={styles.icon} />
      <Text testID="consultationDate" style={styles.text}>
        {leftToRight(date)}
      </Text>
      <QVImage source="ic_clock_reskin2" tintColor={tint} style={[styles.icon, styles.second]} />
      <Text testID="consultationTime" style={styles.text}>
        {time}
      </Text>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  icon: { width: 16, height: 16 },
  second: { marginStart: 10 },
  text: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
