import { type ReactNode, type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { type StyleProp, type TextStyle, View } from 'react-native';

import { createStyles } from '#/core/theme/styles';
import { AnnouncedText } from '#/ui/text/announcements';

export type QVInlineErrorHandle = { set(text: string): void; clear(): void };

type Props = {
  ref?: Ref<QVInlineErrorHandle>;
  style?: StyleProp<TextStyle>;
  /** Stands right after the text: "Send again", for example. */
  errorAction?: ReactNode;
  /** The room kept free while there is no error, so that nothing jumps when one comes. */
  height?: number;
  /** Gets the shown text whenever it changes, and nothing once there is none. */
  onError?: (text?: string) => void;
};

/** The line under a field that says what is wrong with it. */
export function QVInlineError({ ref, style, errorAction, height = 0, onError }: Props) {
  const [error, setError] = useState<string>();
  useImperativeHandle(ref, () => ({ set: setError, clear: () => setError(undefined) }));

  const tell = useEffectEvent((text?: string) => onError?.(text));
  useEffect(() => tell(error), [error]);

  if (!error) return <View style={{ height }} />;
  return (
    <View style={styles.row}>
      <AnnouncedText accessibilityRole="alert" style={[styles.text, style]}>
        {error}
      </AnnouncedText>
      {errorAction}
    </View>
  );
}

const styles = createStyles({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  text: { flexShrink: 1, marginTop: 15, color: '$red4', fontSize: '$11n' },
});
