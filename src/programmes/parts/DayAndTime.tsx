import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import type { IconName } from '#/ui/icons/registry';
import { leftToRight } from '#/ui/leftToRight';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

type Props = { day: string; time: string; clock?: 'ic_clock' | 'ic_clock_reminder' };

/** Both are written in Latin letters and digits, whatever the language. */
export function DayAndTime({ day, time, clock = 'ic_clock' }: Props) {
  return (
    <View style={styles.row}>
      <Fact icon="ic_calendar_reminder" text={day} />
      <Fact icon={clock} text={time} />
    </View>
  );
}

function Fact({ icon, text }: { icon: IconName; text: string }) {
  if (!text) return null;
  return (
    <View style={styles.fact}>
      <QVImage source={icon} tintColor={themeValue('$blue6')} style={{ size: 16 }} />
      <Text style={styles.text}>{leftToRight(text)}</Text>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 16, rowGap: 2 },
  fact: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 24 },
});
