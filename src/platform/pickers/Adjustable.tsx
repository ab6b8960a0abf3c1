import type { ReactNode } from 'react';
import { type AccessibilityActionEvent, Platform, type StyleProp, View, type ViewStyle } from 'react-native';

import { say } from '#/platform/views/screenReader';

type Props = {
  /** What is chosen here. */
  label?: string;
  value?: string;
  /** Gives the new value, unless the old one is the last on that side. */
  turn: (by: 1 | -1) => string | undefined;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

/** What a finger turns or slides. Screen readers get one control with a value to raise and lower. */
export function Adjustable({ label, value, turn, style, children }: Props) {
  const act = ({ nativeEvent }: AccessibilityActionEvent) => {
    const changed = turn(nativeEvent.actionName === 'increment' ? 1 : -1);
    // An iPhone says it by itself.
    if (changed && Platform.OS === 'android') say(changed);
  };
  return (
    <View
      accessible
      accessibilityRole="adjustable"
      accessibilityLabel={label}
      accessibilityValue={{ text: value }}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={act}
      style={style}
    >
      {/* On Android its parts would be stops of their own. */}
      <View aria-hidden>{children}</View>
    </View>
  );
}
