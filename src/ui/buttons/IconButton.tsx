import type { StyleProp, ViewStyle } from 'react-native';
import { createStyles, themeValue } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Pressable } from './Pressable';

type Props = {
  icon: IconName;
  /** What a screen reader says. */
  label: string;
  onPress?: () => void;
  tintColor?: string;
  size?: number;
  testID?: string;
  isField?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** An icon to press, with room for a thumb around it. */
export function IconButton({ icon, label, onPress, tintColor, size = 20, testID, isField, style }: Props) {
  return (
    <Pressable
      isField={isField}
      testID={testID ?? `touchable_${icon}`}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
    >
      <QVImage
        source={icon}
        tintColor={tintColor ?? themeValue('$gray3')}
        style={{ width: size, height: size }}
      />
    </Pressable>
  );
}

const styles = createStyles({
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
