import { type ComponentProps, createContext, use, useState } from 'react';
import {
  ActivityIndicator,
  Platform,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { reverse, t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { useAfter } from '#/ui/hooks/useAfter';
import { QVImage } from '#/ui/icons/QVImage';
import type { IconName } from '#/ui/icons/registry';
import { useIsAsked } from '#/ui/overlays/layers';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';
import { disabledState } from './disabledState';
import { Pressable } from './Pressable';
import { useHeardLabel } from './Subject';

export type QVButtonProps = {
  label?: string;
  /** What a screen reader says in place of the label. */
  accessibilityLabel?: string;
  testID?: string;
  onPress?: () => void;
  disabled?: boolean;
  /** A spinner stands in place of the label, and presses do nothing. */
  loading?: boolean;
  /** No place to lead a screen reader to. */
  takesAway?: boolean;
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

const LONG_PRESS_MS = 3000;
/** Most answers come sooner, and speak for themselves. */
const SLOW_MS = 2000;

/** Shows the rest of a form that goes on under its button. What a grey one waits for may be there. */
export const ShowRest = createContext<(() => void) | undefined>(undefined);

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
  const heard = useHeardLabel(label);
  const showRest = disabled ? use(ShowRest) : undefined;

  const press = () => {
    if (showRest) showRest();
    else if (!disabled && !loading) onPress?.();
  };

  return (
    <Pressable
      testID={`btn_${reverse(testID ?? label) || label}`}
      accessibilityLabel={props.accessibilityLabel ?? heard}
      aria-busy={loading}
      takesAway={props.takesAway}
      // A browser would keep the press to itself.
      {...disabledState(disabled && !(showRest && Platform.OS === 'web'))}
      onPress={press}
      // A long press would count as a press without it. Fingers that tremble, or feel little, rest on a button for a while.
      onLongPress={() => {}}
      delayLongPress={LONG_PRESS_MS}
      onPressIn={() => setPressed(!disablePressedEffect)}
      onPressOut={() => setPressed(false)}
      style={[boxStyles(props, pressed), props.containerStyle]}
    >
      {loading ? (
        <Waiting color={secondary ? '#18A8AA' : 'white'} />
      ) : (
        <ButtonContent
          {...props}
          {...(showRest && {
            icon: 'ic_arrow_down',
            iconAtEnd: true,
            iconStyle: styles.arrow,
            iconTintColor: undefined,
          })}
          pressed={pressed}
        />
      )}
    </Pressable>
  );
}

function Waiting({ color }: { color: string }) {
  useAfter(SLOW_MS, () => announce(t('pleaseWait')), !useIsAsked());
  return <ActivityIndicator aria-label={t('pleaseWait')} size="small" color={color} />;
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
  arrow: { size: 24, tintColor: '$primaryColor' },
  iconRow: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
});
