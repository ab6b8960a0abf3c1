import { use } from 'react';
import { type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { isRTL } from '#/platform/language';
import { Pressable } from '#/ui/buttons/Pressable';
import { Text } from '#/ui/text/Text';
import { type ActionSheetItem, QVActionSheetContext } from './QVActionSheet';

type Props = {
  item: ActionSheetItem;
  textStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

/** One row of an action sheet, over its full width. */
export function QVActionSheetButton({ item, textStyle, containerStyle }: Props) {
  const { buttons, forceRTL, innerHide } = use(QVActionSheetContext);
  // A row that is not in the list, such as the one that cancels, counts as the first.
  const position = Math.max(buttons.indexOf(item), 0);
  return (
    <Pressable
      testID={`${item.testID || position}_actionsheet_btn`}
      accessibilityRole="button"
      accessibilityLabel={item.label}
      onPress={() => item.action?.(innerHide)}
      style={({ pressed }) => [
        styles.row,
        forceRTL && !isRTL() && styles.mirrored,
        pressed && styles.pressed,
        containerStyle,
      ]}
    >
      {item.customView ? (
        <View style={styles.content}>{item.customView(innerHide)}</View>
      ) : (
        <Text
          testID={`${position}_actionsheet_btn_txt`}
          style={[styles.label, forceRTL && styles.arabicLabel, textStyle, item.style]}
        >
          {item.label}
        </Text>
      )}
    </Pressable>
  );
}

const styles = createStyles({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderColor: '$gray6',
    backgroundColor: 'white',
  },
  mirrored: { flexDirection: 'row-reverse' },
  pressed: { backgroundColor: '$gray7' },
  content: { flex: 1 },
  label: { flex: 1, paddingHorizontal: 16, paddingVertical: 12, fontSize: '$16n' },
  arabicLabel: { fontFamily: '$fontRegularArNew', textAlign: '$forceRightAlign' },
});
