import { Children, isValidElement, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { Guard } from '#/ui/status/Guard';

export const BETWEEN_SECTIONS = 24;

/** A column of the home's sections. One that breaks goes away and leaves the others standing. */
export function Sections({ children, style }: { children: ReactNode; style?: StyleProp<ViewStyle> }) {
  return (
    <View style={[{ gap: BETWEEN_SECTIONS }, style]}>
      {Children.map(children, (section) => isValidElement(section) && <Guard>{section}</Guard>)}
    </View>
  );
}
