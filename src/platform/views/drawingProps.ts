import type { AccessibilityProps, ColorValue, StyleProp, ViewStyle } from 'react-native';

type Shape = {
  d: string;
  /** "tint" is the drawing's colour; any other colour stays as it is. */
  fill?: string;
  stroke?: string;
  width?: number;
  evenOdd?: true;
  opacity?: number;
  matrix?: [number, number, number, number, number, number];
};

/** Shapes in a box, which is centred in the view and never distorted. */
export type DrawingProps = AccessibilityProps & {
  testID?: string;
  style?: StyleProp<ViewStyle>;
  box: [width: number, height: number];
  shapes: Shape[];
  color: ColorValue;
};
