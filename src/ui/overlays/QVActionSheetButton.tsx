import { use } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVImage } from '#/ui/icons/QVImage';
import { Text } from '#/ui/text/Text';
import { type ActionSheetItem, QVActionSheet, QVActionSheetContext } from './QVActionSheet';

type Props = {
  item: ActionSheetItem;
  textStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
};

/** One row of an action sheet, over its full width. */
export function QVActionSheetButton({ item, textStyle, containerStyle }: Props) {
  const { buttons } = use(QVActionSheetContext);
  // A row that is not in the list, such as the one that cancels, counts as the first.
  const position = Math.max(buttons.indexOf(item), 0);
  return (
    <Pressable
      testID={`${item.testID || position}_actionsheet_btn`}
      accessibilityLabel={item.label}
      onPress={() => item.action?.(QVActionSheet.hide)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed, containerStyle]}
    >
      {item.icon && <QVImage source={item.icon} style={styles.icon} />}
      <Text testID={`${position}_actionsheet_btn_txt`} style={[styles.label, textStyle]}>
        {item.label}
      </Text>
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
  pressed: { backgroundColor: '$gray7' },
  icon: { width: 22, height: 22, marginStart: 20 },
  label: { flex: 1, paddingHorizontal: 16, paddingVertical: 12, fontSize: '$16n' },
});
