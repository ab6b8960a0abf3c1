import type { ComponentProps } from 'react';
import { type GestureResponderEvent, Platform, Pressable as PlatformPressable } from 'react-native';
import { afterTurns } from '#/platform/pickers/turningWheels';
import { notePress } from '#/platform/views/screenReader';
import { useSendingCheck } from '#/ui/hooks/useAction';
import { useLatest } from '#/ui/hooks/useLatest';
import { usePressRule } from './underFinger';

/** Controls are drawn 44 points high. Android asks for 48, so a finger may miss by the rest. */
const reach = Platform.OS === 'android' ? 2 : undefined;

const CHOICES = ['checkbox', 'radio', 'switch'];

type Props = ComponentProps<typeof PlatformPressable> & {
  /** It changes what a form holds, as choices always do: while the form is on its way, a press does nothing. */
  isField?: boolean;
};

/**
 * What the shared controls are pressed by: a button, unless it is said to be something else or not `accessible`. Two
 * quick taps are one. A screen reader comes back to it when what it has opened closes.
 */
export function Pressable({ onPress, isField, ...props }: Props) {
  const takesPress = usePressRule();
  const latestPress = useLatest(onPress);
  const isSending = useSendingCheck();
  const isButton = onPress && props.accessible !== false;
  const accessibilityRole = props.accessibilityRole ?? (isButton ? 'button' : undefined);
  const isHeld = isField ?? CHOICES.includes(String(accessibilityRole));
  const press = (event: GestureResponderEvent) => {
    if (!takesPress(event) || (isHeld && isSending())) return;
    // A test's own events have no view.
    if (event?.currentTarget) notePress(event.currentTarget);
    // By then it is drawn with the wheel's new value.
    afterTurns(() => latestPress.current?.(event));
  };
  return (
    <PlatformPressable
      hitSlop={reach}
      {...props}
      accessibilityRole={accessibilityRole}
      onPress={onPress ? press : undefined}
    />
  );
}
