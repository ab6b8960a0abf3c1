import { View } from 'react-native';
import { consultationTime } from '#/consultation/shared/consultationTime';
import type { Moment } from '#/core/records/moments';
import { createStyles } from '#/core/theme/styles';
import { localMoment } from '#/core/time/moments';
import { Detail } from '#/ui/frame/Detail';
import { leftToRight } from '#/ui/text/leftToRight';

/** The line under a sheet's heading that says when. */
export function DateAndTime({ date, time }: { date: string; time: string }) {
  return (
    <View style={styles.row}>
      <Detail icon="ic_calendar_reskin" testID="consultationDate" text={leftToRight(date)} />
      <Detail icon="ic_clock_reskin2" testID="consultationTime" text={time} />
    </View>
  );
}

/** When a consultation was asked for, on the phone's own clock, as its records tell it. */
export function AskedAt({ moment }: { moment: Moment }) {
  const { time } = consultationTime(moment);
  return time ? <DateAndTime date={localMoment(moment).format('DD-MM-YYYY')} time={time} /> : null;
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16 },
});
