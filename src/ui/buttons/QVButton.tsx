import { type ComponentProps, useState } from 'react';
import { ActivityIndicator, type StyleProp, type TextStyle, View, type ViewStyle } from 'react-native';
import { reverse, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { Text } from '#/ui/text/Text';
import { disabledState } from './disabledState';
import { Pressable } from './Pressable';

export type QVButtonProps = {
  label?: string;
  /** What a screen reader says in place of the label. */
  accessibilityLabel?: string;
  testID?: string;
  onPress?: () => void;
  disabled?: boolean;
  /** A spinner stands in place of the label, and presses do nothing. */
  loading?: boolean;
  /** Outlined. */
  secondary?: boolean;
  /** Lower, and only as wide as its label needs. */
  oldStyle?: boolean;
  removeShadow?: boolean;
  disablePressedEffect?: boolean;
  icon?: IconName;
  /** For a label that is Arabic in both languages. */
  forceRTL?: boolean;
  iconStyle?: ComponentProps<typeof QVImage>['style'];
  iconTintColor?: string;
  /** After the label, as for an arrow. */
  iconAtEnd?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
};

export function QVButton(props: QVButtonProps) {
  const {
    label = '',
    testID,
    onPress,
    disabled = false,
    secondary = false,
    loading = false,
    disablePressedEffect,
  } = props;
  const [pressed, setPressed] = useState(false);

  const press = () => {
    if (!disabled && !loading) onPress?.();
  };

  return (
    <Pressable
      testID={`btn_${reverse(testID ?? label) || label}`}
      accessibilityLabel={props.accessibilityLabel ?? label}
      aria-busy={loading}
      {...disabledState(disabled)}
      onPress={press}
      // A long press would count as a press without it.
      onLongPress={() => {}}
      onPressIn={() => setPressed(!disablePressedEffect)}
      onPressOut={() => setPressed(false)}
      style={[boxStyles(props, pressed), props.containerStyle]}
    >
      {loading ? (
        <ActivityIndicator
          aria-label={t('pleaseWait')}
          size="small"
          color={secondary ? '#18A8AA' : 'white'}
        />
      ) : (
        <ButtonContent {...props} pressed={pressed} />
      )}
    </Pressable>
  );
}

function ButtonContent({ pressed, ...props }: QVButtonProps & { pressed: boolean }) {
  const { label = '', icon } = props;
  const text = (
    <Text style={props.forceRTL ? styles.label : [labelStyles(props, pressed), props.labelStyle]}>
      {label}
    </Text>
  );
  if (!icon) return text;
  return (
    <View style={[styles.iconRow, props.iconAtEnd && styles.reversed]}>
      <QVImage source={icon} style={props.iconStyle} tintColor={props.iconTintColor} />
      {text}
    </View>
  );
}

function boxStyles({ disabled, secondary, oldStyle, removeShadow }: QVButtonProps, pressed: boolean) {
  return [
    styles.box,
    oldStyle && styles.oldBox,
    !removeShadow && !secondary && !disabled && styles.shadow,
    secondary && !pressed && styles.secondaryBox,
    disabled && (secondary ? styles.disabledSecondaryBox : styles.disabledBox),
    pressed && !disabled && styles.pressedBox,
  ];
}

function labelStyles({ disabled, secondary }: QVButtonProps, pressed: boolean) {
  return [
    styles.label,
    secondary && !pressed && styles.secondaryLabel,
    disabled && (secondary ? styles.disabledSecondaryLabel : styles.disabledLabel),
  ];
}

const styles = createStyles({
  box: {
    minHeight: 52,
    justifyContent: 'center',
    alignItems: 'center',
    paddingHorizontal: 20,
    paddingVertical: 10,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: '$primaryColor',
  },
  oldBox: { minHeight: 48, minWidth: 92 },
  shadow: { boxShadow: '0 2px 6px rgba(23, 23, 37, 0.12)' },
  secondaryBox: { borderColor: '$primaryColor', backgroundColor: 'transparent' },
  disabledBox: { borderColor: '$gray6', backgroundColor: '$gray7' },
  disabledSecondaryBox: { borderColor: '$gray5' },
  // In the pregnancy edition the pressed colour is the resting one, so the button also shrinks a little.
  pressedBox: { backgroundColor: '$pressedButton', transform: [{ scale: 0.98 }] },
  label: { color: 'white', fontFamily: '$fontBoldNew', fontSize: '$16n', textAlign: 'center' },
  secondaryLabel: { color: '$primaryColor' },
  disabledLabel: { color: '$gray4' },
  disabledSecondaryLabel: { color: '#BFC6D0' },
  reversed: { flexDirection: 'row-reverse' },
  iconRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
});
