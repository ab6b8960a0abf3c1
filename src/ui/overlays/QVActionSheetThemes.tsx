/*
 * Draws the content of an action sheet in two forms: plain rows under an optional title, or a card
 * with an icon, a question and its answers. Both components take no props and read what they show
 * from `QVActionSheetContext`. The rows hand each item to `QVActionSheetButton`, the card to
 * `Answer`, which gives the item's action the way to hide the sheet.
 */
import { use } from 'react';
import { View } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { type ActionSheetItem, QVActionSheet, QVActionSheetContext } from './QVActionSheet';
import { QVActionSheetButton } from './QVActionSheetButton';

/** A list of rows, or the caller's own view. */
export function SheetRows() {
  // A custom view does not replace the buttons: with both, the view stands above the rows.
  // `buttons` has to be an array, an empty one draws no rows.
  const { title, customView, buttons } = use(QVActionSheetContext);
  return (
    <>
      {title ? (
        <Text accessibilityRole="header" style={[styles.title, styles.rowsTitle]}>
          {title}
        </Text>
      ) : null}
      {customView}
      {buttons.map((item, index) => (
        <QVActionSheetButton key={keyOf(item, index)} item={item} />
      ))}
    </>
  );
}

/** A question with its answers. */
export function SheetCard() {
  const { theme, icon, title, body, buttons } = use(QVActionSheetContext);
  // Decides by the theme alone, not by how many buttons there are: three under `theme3` would
  // share the one line in thirds. Any other theme stacks the answers and tints the icon teal.
  const isPair = theme === 'theme3';
  return (
    <View style={styles.card}>
      {icon ? (
        <QVImage source={icon} tintColor={isPair ? undefined : themeValue('$teal1')} style={styles.icon} />
      ) : null}
      {title ? (
        <Text testID="action_sheet_title" accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
      ) : null}
      {body ? (
        <Text testID="action_sheet_body" style={styles.body}>
          {body}
        </Text>
      ) : null}
      <View style={[styles.choices, isPair && styles.pair]}>
        {buttons.map((item, index) => (
          <Answer key={keyOf(item, index)} item={item} isHalf={isPair} />
        ))}
      </View>
    </View>
  );
}

/**
 * Pressing does not hide the sheet by itself: the action gets `hide` and calls it when it is done.
 * Without an action a press does nothing.
 */
function Answer({ item, isHalf }: { item: ActionSheetItem; isHalf: boolean }) {
  return (
    <QVButton
      label={item.label}
      secondary={item.secondary}
      icon={item.icon}
      iconTintColor="white"
      iconStyle={styles.rowIcon}
      disablePressedEffect={!isHalf}
      onPress={() => item.action?.(QVActionSheet.hide)}
      containerStyle={isHalf && styles.half}
      labelStyle={isHalf && styles.regularLabel}
    />
  );
}

/** The items of a shown sheet never move. */
function keyOf(item: ActionSheetItem, index: number): string {
  // Items with the same `testID` would get the same React key, so it has to be unique within a
  // sheet. Without one the second item gets "1".
  return item.testID ?? `${index}`;
}

/** The strip at the top of a panel by which it is dragged away; it is part of the space above the content. */
export const HANDLE_HEIGHT = 20;

const styles = createStyles({
  title: { fontFamily: '$fontBoldNew', fontSize: '$16n', lineHeight: 28, textAlign: 'center' },
  rowsTitle: { paddingHorizontal: 16, paddingBottom: 12 },
  card: { paddingHorizontal: 20, paddingTop: 8, paddingBottom: 20 },
  icon: { width: 72, height: 69, marginBottom: 16, alignSelf: 'center' },
  body: { marginTop: 8, color: '$gray2', fontSize: '$14n', lineHeight: 26, textAlign: 'center' },
  choices: { marginTop: 24, gap: 12 },
  pair: { flexDirection: 'row' },
  half: { flex: 1, minHeight: 48, borderRadius: 7 },
  regularLabel: { fontFamily: '$fontRegularNew' },
  rowIcon: { width: 20, height: 20 },
});
