import type { ComponentProps } from 'react';
import { Platform } from 'react-native';

import { Input } from './Input';

/** A phone's field of several lines grows and shrinks by itself. */
const growing = Platform.select<object>({ web: { fieldSizing: 'content' } });

/** A field of several lines that is as high as its text, between the `minHeight` and `maxHeight` of its style. */
export function GrowingInput({ style, ...props }: ComponentProps<typeof Input>) {
  return <Input {...props} multiline style={[style, growing]} />;
}
