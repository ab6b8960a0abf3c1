import type { ComponentProps } from 'react';
import { type GestureResponderEvent, Platform, Pressable as PlatformPressable } from 'react-native';

import { notePress } from '#/platform/views/screenReader';
import { useSendingCheck } from '#/ui/hooks/useAction';

/** Controls are drawn 44 points high. Android asks for 48, so a finger may miss by the rest. */
const reach = Platform.OS === 'android' ? 2 : undefined;

const CHOICES = ['checkbox', 'radio', 'switch'];

type Props = ComponentProps<typeof PlatformPressable> & {
  /** It changes what a form holds, as choices always do: while the form is on its way, a press does nothing. */
  isField?: boolean;
};

/** What the shared controls are pressed by. A screen reader comes back to it when what it has opened closes. */
export function Pressable({ onPress, isField, ...props }: Props) {
  const isSending = useSendingCheck();
  const isHeld = isField ?? CHOICES.includes(String(props.accessibilityRole));
  const press = (event: GestureResponderEvent) => {
    if (isHeld && isSending()) return;
    // A test's own events have no view.
    if (event?.currentTarget) notePress(event.currentTarget);
    onPress?.(event);
  };
  return <PlatformPressable hitSlop={reach} {...props} onPress={onPress ? press : undefined} />;
}
