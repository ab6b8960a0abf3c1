import type { StyleProp, ViewStyle } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { Text } from '#/ui/text/Text';
import { disabledState } from './disabledState';
import { Pressable } from './Pressable';

type Props = {
  label: string;
  /** What a screen reader says, where the words need those beside them. It begins with the label. */
  accessibilityLabel?: string;
  onPress: () => void;
  disabled?: boolean;
  /** The theme's colour when absent. */
  color?: string;
  testID?: string;
  style?: StyleProp<ViewStyle>;
};

/** A button that is only its words: the quiet choice beside the main one. */
export function TextButton({
  label,
  accessibilityLabel = label,
  onPress,
  disabled = false,
  color,
  testID,
  style,
}: Props) {
  return (
    <Pressable
      testID={testID}
      accessibilityLabel={accessibilityLabel}
      {...disabledState(disabled)}
      onPress={() => !disabled && onPress()}
      style={({ pressed }) => [styles.button, (pressed || disabled) && styles.faint, style]}
    >
      <Text testID={testID && `${testID}_label`} style={[styles.label, !!color && { color }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = createStyles({
  button: {
    minWidth: 44,
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
  },
  faint: { opacity: 0.6 },
  label: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$14n', textAlign: 'center' },
});
