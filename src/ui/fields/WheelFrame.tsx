import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { WheelPicker, type WheelPickerProps } from '#/platform/pickers/wheelPicker';

const ROW_HEIGHT = 38;

/** A window on the `TextWheel`s that stand in it side by side: their chosen row, and a little of its neighbours. */
export function WheelFrame({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  return <View style={[styles.frame, style]}>{children}</View>;
}

export function TextWheel<Value>(
  props: Pick<WheelPickerProps<Value>, 'items' | 'value' | 'onChange' | 'label'>,
) {
  return <WheelPicker {...props} bare itemHeight={ROW_HEIGHT} visibleItems={3} textStyle={styles.item} />;
}

const styles = createStyles({
  frame: {
    height: 70,
    flexDirection: 'row',
    alignItems: 'center',
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: '$primaryColor',
    borderRadius: 15,
    backgroundColor: 'white',
  },
  item: { color: '$gray1', fontFamily: '$fontBoldNew', fontSize: '$16n' },
});
