/*
 * Draws a moment as two details side by side, each an icon with its text: first the day, then the
 * hour, as `dayAndHour` splits them, which also gets a missing moment unchanged.
 */
import type { ReactElement } from 'react';
import { View } from 'react-native';
import type { PlaceTime } from '#/core/records/moments';
import { createStyles } from '#/core/theme/styles';
import { dayAndHour } from '#/core/utils/moments';
import { Detail } from './Detail';

/** A row with the day and the hour. */
export function renderDateAndTime(moment?: PlaceTime): ReactElement {
  const [date, time] = dayAndHour(moment);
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
