import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

export type Tile = { icon: IconName; label: string; caption?: string; onPress: () => void };

/** Things to open, two in a row. */
export function ToolTiles({ tiles }: { tiles: Tile[] }) {
  return (
    <View style={styles.grid}>
      {tiles.map(({ icon, label, caption, onPress }) => (
        <View key={label} style={styles.cell}>
          <Pressable onPress={onPress} style={({ pressed }) => [styles.tile, pressed && styles.pressed]}>
            <View style={styles.circle}>
              <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={{ size: 36 }} />
            </View>
            <Text style={styles.label}>{label}</Text>
            {caption ? <Text style={styles.caption}>{caption}</Text> : null}
          </Pressable>
        </View>
      ))}
    </View>
  );
}

const styles = createStyles({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: 10 },
  cell: { width: '50%', padding: 6 },
  tile: {
    flexGrow: 1,
    alignItems: 'center',
    paddingHorizontal: 8,
    paddingVertical: 18,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 16,
  },
  pressed: { backgroundColor: '$gray8' },
  circle: {
    width: 64,
    height: 64,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 10,
    borderRadius: 32,
    backgroundColor: '$componentBackground',
  },
  label: { fontFamily: '$fontBoldNew', fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
  caption: { color: '$gray3', fontSize: '$10n', lineHeight: 20, textAlign: 'center' },
});
