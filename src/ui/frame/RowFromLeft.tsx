import type { ComponentProps } from 'react';
import { View } from 'react-native';

/**
 * Numbers stand from left to right in Arabic too, such as the digits of a code. In a row that is only reversed a screen
 * reader would come to the last one first: it goes by the direction of the view around them, which phones may leave out
 * unless it is said not to be `collapsable`.
 */
export const RowFromLeft = ({ style, ...props }: ComponentProps<typeof View>) => (
  <View collapsable={false} {...props} style={[style, { flexDirection: 'row', direction: 'ltr' }]} />
);
