/*
 * Draws a pressable row with an optional icon, a label, an optional note and an arrow, and leaves
 * what a press does to its caller.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';

type Props = {
  testID: string;
  label: string;
  /**
   * Stands under the label in smaller type. An empty string counts as no note.
   */
  note?: string;
  /**
   * Gets a column of fixed width, so that the labels of several rows line up; without an icon the
   * column is left out.
   */
  icon?: ReactNode;
  /** Stands below the texts. */
  children?: ReactNode;
  onPress: () => void;
};

/** One way to pay for the package. */
export function MethodRow({ testID, label, note, icon, children, onPress }: Props) {
  // The spoken label replaces the texts inside the row, so a screen reader hears "label, note" but
  // nothing of `children`.
  return (
    <Pressable
      testID={testID}
      accessibilityRole="button"
      accessibilityLabel={note ? `${label}, ${note}` : label}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      {icon && <View style={styles.icon}>{icon}</View>}
      <View style={styles.texts}>
        <Text style={styles.label}>{label}</Text>
        {note ? <Text style={styles.note}>{note}</Text> : null}
        {children}
      </View>
      <RowArrow />
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingVertical: 12,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
  },
  pressed: { backgroundColor: '$gray8' },
  icon: { width: 40, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
  label: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$14n' },
  note: { color: '$gray3', fontSize: '$12n' },
});
