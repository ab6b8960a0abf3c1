import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { Pressable } from './Pressable';

type Props = {
  icon: IconName;
  label: string;
  badge?: number | null;
  onPress: () => void;
  /** A line above it parts it from the row before. */
  isFirst?: boolean;
  /** An action, which opens no screen. */
  hideArrow?: boolean;
  /** It takes something away for good. */
  isRed?: boolean;
  /** Behind the icon. */
  tileColor?: string;
  /** Keeps to the edges of what holds the row. */
  isFlush?: boolean;
  /** As in the app's main menu. */
  isLarge?: boolean;
  testID?: string;
};

/** A row that leads to another screen. */
export function MenuRow(props: Props) {
  const { icon, label, badge, onPress, isFirst, hideArrow, isRed, tileColor, isFlush, isLarge } = props;
  return (
    <Pressable
      testID={props.testID ?? `menu_${icon}`}
      accessibilityLabel={[label, badge || null].filter(Boolean).join(', ')}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        isLarge && styles.large,
        isFlush && styles.flush,
        !isFirst && styles.line,
        pressed && styles.pressed,
      ]}
    >
      <View
        style={[
          styles.tile,
          isRed && styles.redTile,
          tileColor !== undefined && { backgroundColor: tileColor },
        ]}
      >
        <QVImage
          source={icon}
          tintColor={themeValue(isRed ? '$red4' : '$primaryColor')}
          style={{ size: isLarge ? 24 : 22 }}
        />
      </View>
      <Text style={[styles.label, isRed && styles.red]}>{label}</Text>
      {badge ? (
        <View style={styles.badge}>
          <Text style={styles.badgeText}>{badge}</Text>
        </View>
      ) : null}
      {!hideArrow && <RowArrow />}
    </Pressable>
  );
}

const styles = createStyles({
  row: { minHeight: 64, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12 },
  large: { minHeight: 80 },
  flush: { paddingHorizontal: 0 },
  line: { borderTopWidth: 1, borderColor: '$gray6' },
  pressed: { backgroundColor: '$gray8' },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$tagBackground',
  },
  label: { flex: 1, fontSize: '$14n', lineHeight: 26 },
  redTile: { backgroundColor: '$red3' },
  red: { color: '$red4' },
  badge: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 12,
    backgroundColor: '$red4',
  },
  badgeText: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$10n', lineHeight: 20 },
});
