import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

/** One line about a visit: where it is, when, or what it costs. */
export function Fact({ icon, label, value }: { icon: IconName; label: string; value?: string }) {
  return (
    <View style={styles.row}>
      <QVImage source={icon} tintColor={themeValue('$primaryColor2')} style={{ size: 20 }} />
      <Text style={styles.label}>{label}</Text>
      {value ? <Text style={styles.value}>{value}</Text> : null}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10 },
  label: { flex: 1, minWidth: 140, color: '$gray2', fontSize: '$12n', lineHeight: 24 },
  value: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24 },
});
