import { Pressable, View } from 'react-native';

import { createStyles, themeValue } from '#/core/styles';
import { isRTL } from '#/platform/language';
import { QVImage } from '#/ui/QVImage';
import { Text } from '#/ui/Text';

type Props = {
  icon: string;
  title: string;
  onPress: () => void;
  /** A line above it parts it from the row before. */
  isFirst: boolean;
  /** Behind the icon. */
  tileColor?: string;
};

/** Leads to one part of a person's health record. */
export function SectionRow({ icon, title, onPress, isFirst, tileColor }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      style={({ pressed }) => [styles.row, !isFirst && styles.line, pressed && styles.pressed]}
    >
      <View style={[styles.tile, tileColor !== undefined && { backgroundColor: tileColor }]}>
        <QVImage source={icon} tintColor={themeValue('$primaryColor')} style={styles.icon} />
      </View>
      <Text accessible={false} style={styles.title}>
        {title}
      </Text>
      <QVImage
        source={isRTL() ? 'arrow-left' : 'arrow-right'}
        tintColor={themeValue('$gray4')}
        style={styles.arrow}
      />
    </Pressable>
  );
}

const styles = createStyles({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 8 },
  line: { borderTopWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray8' },
  tile: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$tagBackground',
  },
  icon: { width: 24, height: 24 },
  title: { flex: 1, fontSize: '$14n', lineHeight: 26 },
  arrow: { width: 18, height: 18 },
});
