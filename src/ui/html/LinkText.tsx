/*
 * Draws the words of a link as a text that can stand within another, and asks the rule of
 * usePressRule about each press: onPress hears only of those that it takes.
 */
import type { ReactNode } from 'react';
import type { GestureResponderEvent, StyleProp, TextStyle } from 'react-native';

import { usePressRule } from '#/ui/buttons/underFinger';
import { Text } from '../text/Text';

type Props = {
  onPress: (event: GestureResponderEvent) => void;
  style: StyleProp<TextStyle>;
  children: ReactNode;
};

/** Words within a text that lead somewhere. */
export function LinkText({ onPress, style, children }: Props) {
  const takesPress = usePressRule();
  return (
    <Text
      testID="html"
      accessibilityRole="link"
      onPress={(event) => takesPress(event) && onPress(event)}
      style={style}
    >
      {children}
    </Text>
  );
}
