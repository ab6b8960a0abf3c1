import { type ComponentProps, useState } from 'react';
import { Platform } from 'react-native';

import { Input } from './Input';

/** A field of several lines that is as high as its text, between the `minHeight` and `maxHeight` of its style. */
export function GrowingInput({ style, ...props }: ComponentProps<typeof Input>) {
  const [height, setHeight] = useState(0);
  if (!props.value && height !== 0) setHeight(0);
  return (
    <Input
      {...props}
      multiline
      onContentSizeChange={({ nativeEvent }) => setHeight(nativeEvent.contentSize.height)}
      // A phone's field grows by itself.
      style={[style, Platform.OS === 'web' && { height }]}
    />
  );
}
