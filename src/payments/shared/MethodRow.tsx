/*
 * Builds the parts of a list of ways to pay. MethodRow is the common row: icon, texts, whatever
 * the caller puts below them, and an arrow. OtherMethods fills that row with a fixed note and a
 * picture for each option, and Divider separates rows. They hold no state; a press goes straight
 * to the caller's onPress.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MethodIcon } from '#/subscriptions/shared/paying/MethodIcon';
import { Pressable } from '#/ui/buttons/Pressable';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';

type Props = {
  testID: string;
  label: string;
  /**
   * Shown under the label and joined to it for screen readers: "Card" with the note "Visa" is read
   * as "Card, Visa". An empty note counts as none, so no stray comma is read.
   */
  note?: string;
  /**
   * Its column of 40 exists only when an icon is given; without one the texts begin at the row's
   * padding.
   */
  icon?: ReactNode;
  /**
   * Stops the press and also fades the row to half its strength.
   */
  disabled?: boolean;
  /** Stands below the texts. */
  children?: ReactNode;
  onPress: () => void;
};

/** One way to pay for the package. */
export function MethodRow({ testID, label, note, icon, disabled, children, onPress }: Props) {
  // The accessibility label is made of the label and note alone, so what is passed as children has
  // to be told in one of those if it matters.
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={note ? `${label}, ${note}` : label}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed, disabled && styles.disabled]}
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

/**
 * Takes over only the test ID and the press from the row; the note stays fixed, and the label has
 * a default.
 */
type OtherProps = Pick<Props, 'testID' | 'onPress'> & { label?: string; options: PlanPaymentOption[] };

/** The way to all that is neither a card nor the phone's wallet, with its pictures. */
export function OtherMethods({ label = t('PaByWallet'), options, ...row }: OtherProps) {
  return (
    <MethodRow label={label} note={t('priceDependingOnProvider')} {...row}>
      <View style={styles.pictures}>
        {options.map((option, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: one plan can stand here for several operators
          <MethodIcon key={place} option={option} />
        ))}
      </View>
    </MethodRow>
  );
}

/** Stands between two ways to pay. */
export function Divider({ text }: { text: string }) {
  // Both lines have the same flex, which keeps the text in the middle whatever its length.
  return (
    <View style={styles.divider}>
      <View style={styles.line} />
      <Text style={styles.note}>{text}</Text>
      <View style={styles.line} />
    </View>
  );
}

/**
 * The pictures' height of 55 leaves 24 for each of two rows around the gap of 7 (24 + 7 + 24);
 * further rows are cut off. The note style serves both MethodRow and Divider.
 */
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
  disabled: { opacity: 0.5 },
  icon: { width: 40, alignItems: 'center' },
  texts: { flex: 1, gap: 2 },
  label: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$14n' },
  note: { color: '$gray3', fontSize: '$12n' },
  // Two rows of them.
  pictures: {
    maxHeight: 55,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 7,
    marginTop: 8,
    overflow: 'hidden',
  },
  divider: { flexDirection: 'row', alignItems: 'center', gap: 12, marginVertical: 4 },
  line: { flex: 1, height: 1, backgroundColor: '$gray6' },
});
