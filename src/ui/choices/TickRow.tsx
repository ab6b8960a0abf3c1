/*
 * Draws one pressable row with a mark, a label and an optional detail, announced to screen readers
 * as a radio button or a checkbox. It keeps no state: the caller owns isTicked and has to change
 * it when onPress is called, or the row looks the same after a press. One colour serves the
 * border, the icon and the label of a ticked row, and the same two flags that shape the row also
 * choose its icon in tickIcon.
 */
import { View } from 'react-native';

import { pregnancyValue } from '#/core/settings/edition';
import { createStyles, themeValue } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';

type Props = {
  label: string;
  /** A smaller line under the label. */
  detail?: string;
  isTicked: boolean;
  onPress: () => void;
  /** For a choice of one. */
  isRound?: boolean;
  /** The colours of the health programmes. */
  isCdm?: boolean;
  testID?: string;
};

/** Something that may apply to the patient. */
export function TickRow({ label, detail, isTicked, onPress, isRound, isCdm, testID }: Props) {
  // A ticked row of the health programmes gets the blue border and text but keeps its white
  // background, since the tinted one is added only without isCdm.
  const color = themeValue(isCdm ? '$blue6' : '$primaryColor');
  return (
    <Pressable
      testID={testID}
      accessibilityRole={isRound ? 'radio' : 'checkbox'}
      accessibilityLabel={detail ? `${label}, ${detail}` : label}
      aria-checked={isTicked}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        isTicked && [{ borderColor: color }, !isCdm && styles.ticked],
        pressed && styles.pressed,
      ]}
    >
      {isTicked ? (
        <QVImage source={tickIcon(isRound, isCdm)} tintColor={color} style={styles.tick} />
      ) : (
        <View style={[styles.emptyBox, isRound && styles.round]} />
      )}
      <View style={styles.lines}>
        <Text style={[styles.label, isTicked && [styles.tickedLabel, { color }]]}>{label}</Text>
        {detail ? <Text style={styles.detail}>{detail}</Text> : null}
      </View>
    </Pressable>
  );
}

/**
 * Shape is decided before colour. The first name given to pregnancyValue is the same with and
 * without isCdm, so that flag changes only the second one.
 */
function tickIcon(isRound?: boolean, isCdm?: boolean): IconName {
  if (isRound) {
    return pregnancyValue('ic_radio_checked_new_preg', isCdm ? 'ic_radio_check_blue' : 'ic_radio_checked');
  }
  return pregnancyValue(
    'ic_checkbox_selected_preg',
    isCdm ? 'ic_checkbox_checked_blue' : 'ic_checkbox_selected',
  );
}

/**
 * The empty box is 20 wide with a margin of 2 on each side, 24 in all like the tick, so the label
 * does not move when the row is ticked. A radius of 10, half of 20, makes it a circle.
 */
const styles = createStyles({
  row: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 10,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderWidth: 1,
    borderColor: '$gray6',
    borderRadius: 12,
    backgroundColor: 'white',
  },
  ticked: { backgroundColor: '$tagBackground' },
  pressed: { opacity: 0.7 },
  tick: { width: 24, height: 24 },
  emptyBox: { width: 20, height: 20, margin: 2, borderWidth: 1.5, borderColor: '$gray5', borderRadius: 5 },
  round: { borderRadius: 10 },
  lines: { flex: 1 },
  label: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  tickedLabel: { fontFamily: '$fontBoldNew' },
  detail: { color: '$gray3', fontSize: '$11n', lineHeight: 22 },
});
