import type { ComponentProps } from 'react';
import { type GestureResponderEvent, Platform, Pressable as PlatformPressable } from 'react-native';

import { notePress } from '#/platform/views/screenReader';

/** Controls are drawn 44 points high. Android asks for 48, so a finger may miss by the rest. */
const reach = Platform.OS === 'android' ? 2 : undefined;

/** What the shared controls are pressed by. A screen reader comes back to it when what it has opened closes. */
export function Pressable({ onPress, ...props }: ComponentProps<typeof PlatformPressable>) {
  const press = (event: GestureResponderEvent) => {
    // A test's own events have no view.
    if (event?.currentTarget) notePress(event.currentTarget);
    onPress?.(event);
  };
  return <PlatformPressable hitSlop={reach} {...props} onPress={onPress ? press : undefined} />;
}
