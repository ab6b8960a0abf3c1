import { View } from 'react-native';

import { consultationTime, localMoment } from '#/consultation/shared/consultationTime';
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

/** When a consultation was asked for, on the phone's own clock, as its records tell it. */
export function AskedAt({ moment }: { moment: string }) {
  const { time } = consultationTime(moment);
  return time ? <DateAndTime date={localMoment(moment).format('DD-MM-YYYY')} time={time} /> : null;
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  icon: { width: 16, height: 16 },
  second: { marginStart: 10 },
  text: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
