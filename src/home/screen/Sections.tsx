import { Children, isValidElement, type ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

import { useSteps } from '#/ui/hooks/useSteps';
import { Guard } from '#/ui/status/Guard';

export const BETWEEN_SECTIONS = 24;

type Props = {
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
  /** One is drawn after the other, so that the screen hears the user meanwhile. */
  inSteps?: boolean;
};

/** A column of the home's sections. One that breaks goes away and leaves the others standing. */
export function Sections({ children, style, inSteps }: Props) {
  const all = Children.toArray(children).filter(isValidElement);
  const count = useSteps(all.length, inSteps ? 0 : all.length);
  return (
    <View style={[{ gap: BETWEEN_SECTIONS }, style]}>
      {all.slice(0, count).map((section) => (
        <Guard key={section.key}>{section}</Guard>
      ))}
    </View>
  );
}
