import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { createStyles } from '#/core/theme/styles';
import { QVButton, type QVButtonProps } from '#/ui/buttons/QVButton';
import { useKeyboard } from '#/ui/fields/keyboard';

/** How much of a form the bar covers while the keyboard is open. */
export const BOTTOM_BUTTON_HEIGHT = 76;

/** The button that ends a screen. It stays at the lower edge, or on the keyboard. */
export function BottomButton(props: QVButtonProps) {
  const { bottom } = useSafeAreaInsets();
  const [keyboardShown, keyboardHeight] = useKeyboard();
  return (
    <View
      style={[styles.bar, { marginBottom: keyboardHeight, paddingBottom: 12 + (keyboardShown ? 0 : bottom) }]}
    >
      <QVButton {...props} />
    </View>
  );
}

const styles = createStyles({
  bar: {
    paddingTop: 12,
    paddingHorizontal: 20,
    borderTopWidth: 1,
    borderColor: '$gray7',
    backgroundColor: 'white',
  },
});
