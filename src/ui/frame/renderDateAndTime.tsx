/*
 * Turns a moment into a row of two details, the day behind a calendar and the hour behind a clock.
 */
import type { ReactElement } from 'react';
import { View } from 'react-native';
import type { PlaceTime } from '#/core/records/moments';
import { createStyles } from '#/core/theme/styles';
import { dayAndHour } from '#/core/time/moments';
import { Detail } from './Detail';

/** A row with the day and the hour. */
export function renderDateAndTime(time?: PlaceTime): ReactElement {
  // `Detail` draws nothing without a text, so an empty day or hour takes its icon along.
  const [day, hour] = dayAndHour(time);
  return (
    <View style={styles.row}>
      <Detail icon="ic_calendar_reskin" text={day} />
      <Detail icon="ic_clock_reskin2" text={hour} />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', gap: 16 },
});
