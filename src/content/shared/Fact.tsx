/*
 * Sets a small tinted icon and a text side by side in one shared colour.
 */
import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import type { IconName } from '#/ui/icons/registry';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

/**
 * Without `color` the theme's grey is looked up at each render, not once when the module loads.
 */
type Props = { icon: IconName; text: string; color?: string };

/** A date or a count behind its small icon. */
export function Fact({ icon, text, color = themeValue('$gray3') }: Props) {
  return (
    <View style={styles.fact}>
      <QVImage source={icon} tintColor={color} style={styles.icon} />
      <Text style={[styles.text, { color }]}>{text}</Text>
    </View>
  );
}

const styles = createStyles({
  fact: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  icon: { width: 18, height: 18 },
  text: { fontSize: '$11n' },
});
