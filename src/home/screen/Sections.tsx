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
  const all = Children.count(children);
  const drawn = useSteps(all, inSteps ? 0 : all);
  return (
    <View style={[{ gap: BETWEEN_SECTIONS }, style]}>
      {Children.map(children, (section, place) => {
        return place < drawn && isValidElement(section) && <Guard>{section}</Guard>;
      })}
    </View>
  );
}
