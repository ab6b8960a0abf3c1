import type { ReactElement } from 'react';
import { View } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { Detail } from './Detail';

/** A row with the date and the time of a text such as "2024-05-01 10:30". */
export function renderDateAndTime(text: string): ReactElement {
  const [date, time] = text.split(' ');
  return (
    <View style={styles.row}>
      <Detail icon="ic_calendar_reskin" text={date} />
      <Detail icon="ic_clock_reskin2" text={time} />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', gap: 16 },
});
