import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Detail } from '#/ui/Detail';
import { leftToRight } from '#/ui/leftToRight';

type Props = { day: string; time: string; clock?: 'ic_clock' | 'ic_clock_reminder' };

/** Both are written in Latin letters and digits, whatever the language. */
export function DayAndTime({ day, time, clock = 'ic_clock' }: Props) {
  const tint = themeValue('$blue6');
  return (
    <View style={styles.row}>
      <Detail tint={tint} icon="ic_calendar_reminder" text={day && leftToRight(day)} />
      <Detail tint={tint} icon={clock} text={time && leftToRight(time)} />
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 2 },
});
