import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Detail } from '#/ui/frame/Detail';
import { inReadingOrder } from '#/ui/text/leftToRight';

type Props = { day: string; time: string; clock?: 'ic_clock' | 'ic_clock_reminder' };

export function DayAndTime({ day, time, clock = 'ic_clock' }: Props) {
  const tint = themeValue('$blue6');
  return (
    <View style={styles.row}>
      <Detail tint={tint} icon="ic_calendar_reminder" text={inReadingOrder(day)} />
      <Detail tint={tint} icon={clock} text={inReadingOrder(time)} />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 2 },
});
