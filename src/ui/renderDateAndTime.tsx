import type { ReactElement } from 'react';
import { View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { QVImage } from './QVImage';
import { Text } from './Text';

/** A row with the date and the time of a text such as "2024-05-01 10:30". */
export function renderDateAndTime(text: string): ReactElement {
  const [date = '', time = ''] = text.split(' ');
  return (
    <View style={styles.row}>
      <QVImage source="ic_calendar_reskin" style={styles.icon} />
      <Text style={[styles.text, styles.date]}>{date}</Text>
      <QVImage source="ic_clock_reskin2" style={styles.icon} />
      <Text style={styles.text}>{time}</Text>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 14, height: 14 },
  date: { marginEnd: 19 },
  text: { color: '$gray3', fontSize: '$14n' },
});
