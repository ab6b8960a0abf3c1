import { View } from 'react-native';

import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';

/** One thing that a package gives, behind a tick in its colour. */
export function Benefit({ text, color }: { text: string; color?: string }) {
  const tint = color || themeValue('$primaryColor');
  return (
    <View style={styles.row}>
      <View style={styles.tick}>
        <View style={[styles.disc, { backgroundColor: tint }]} />
        <QVImage source="ic_check" tintColor={tint} style={styles.icon} />
      </View>
      <Text style={styles.text}>{text}</Text>
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', gap: 12 },
  tick: { width: 24, height: 24, alignItems: 'center', justifyContent: 'center' },
  disc: { position: 'absolute', width: 24, height: 24, borderRadius: 12, opacity: 0.12 },
  icon: { width: 15, height: 15 },
  text: { flex: 1, color: '$gray2', fontSize: '$13n', lineHeight: 24 },
});
