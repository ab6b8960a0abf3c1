/*
 * Renders text with the role of a link and hands a press on only when the shared press rule
 * accepts its event.
 */
import type { ComponentProps } from 'react';
import type { GestureResponderEvent } from 'react-native';

import { usePressRule } from '#/ui/buttons/underFinger';
import { Text } from './Text';

type Props = ComponentProps<typeof Text> & { onPress: (event: GestureResponderEvent) => void };

/** Words that lead somewhere. */
export function LinkText({ onPress, ...props }: Props) {
  const takesPress = usePressRule();
  // A role among the props replaces "link".
  return (
    <Text accessibilityRole="link" {...props} onPress={(event) => takesPress(event) && onPress(event)} />
  );
}
