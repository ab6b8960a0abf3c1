import type { ReactNode } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

/** In a browser the keyboard reaches each part by itself. */
export const Adjustable = ({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) => (
  <View style={style}>{children}</View>
);
