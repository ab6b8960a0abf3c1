import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  /** Without it the card only shows what it holds. */
  onPress?: () => void;
  testID?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** A white card that leads to another screen. */
export function LinkCard({ onPress, testID, style, children }: Props) {
  if (!onPress) {
    return (
      <View testID={testID} style={[styles.card, style]}>
        {children}
      </View>
    );
  }
  return (
    <Pressable
      testID={testID}
      onPress={onPress}
      style={({ pressed }) => [styles.card, style, pressed && styles.pressed]}
    >
      {children}
      <RowArrow color={themeValue('$blue6')} />
    </Pressable>
  );
}

export function IconSquare({ icon }: { icon: IconName }) {
  return (
    <View style={styles.square}>
      <QVImage source={icon} tintColor={themeValue('$blue6')} style={{ size: 28 }} />
    </View>
  );
}

/** A card's title with a line, or anything else, under it. */
export function CardLines({ title, text, children }: { title: string; text?: string; children?: ReactNode }) {
  return (
    <View style={styles.lines}>
      <Text style={styles.title}>{title}</Text>
      {text ? <Text style={styles.text}>{text}</Text> : null}
      {children}
    </View>
  );
}

const styles = createStyles({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    padding: 14,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 14,
    backgroundColor: 'white',
  },
  pressed: { opacity: 0.7 },
  square: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: '$backgroundBlue',
  },
  lines: { flex: 1 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$12n', lineHeight: 22 },
});
