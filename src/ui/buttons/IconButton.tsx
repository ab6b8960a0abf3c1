import { ActivityIndicator, type StyleProp, type ViewStyle } from 'react-native';
import { t } from '#/core/text/translate';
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
  /** Turns in place of the icon, and takes no press. */
  loading?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** An icon to press, with room for a thumb around it. */
export function IconButton(props: Props) {
  const { icon, label, onPress, size = 20, testID, isField, loading, style } = props;
  const tintColor = props.tintColor ?? themeValue('$gray3');
  return (
    <Pressable
      isField={isField}
      testID={testID ?? `touchable_${icon}`}
      accessibilityLabel={label}
      aria-busy={loading}
      onPress={loading ? undefined : onPress}
      style={({ pressed }) => [styles.button, pressed && styles.pressed, style]}
    >
      {loading ? (
        <ActivityIndicator aria-label={t('pleaseWait')} size="small" color={tintColor} />
      ) : (
        <QVImage source={icon} tintColor={tintColor} style={{ width: size, height: size }} />
      )}
    </Pressable>
  );
}

const styles = createStyles({
  button: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
