/*
 * Shows the time since a call's start as minutes and seconds, worked out from the clock at each
 * tick, so late ticks don't add up to an error.
 */
import { useEffect, useState } from 'react';
import type { StyleProp, TextStyle } from 'react-native';

import { twoDigit } from '#/core/utils/numbers';
import { Text } from '#/ui/text/Text';

const TICK_MS = 1000;

/** How long the call has lasted. */
export function QVCallTimer({ startTime, style }: { startTime: number; style?: StyleProp<TextStyle> }) {
  const [seconds, setSeconds] = useState(1);

  useEffect(() => {
    // Rounds up: 60.2 seconds after the start this gives 61, shown as 01:01.
    const ticks = setInterval(() => setSeconds(Math.ceil((Date.now() - startTime) / 1000)), TICK_MS);
    return () => clearInterval(ticks);
  }, [startTime]);

  return (
    <Text testID="call_timer" role="timer" style={style}>
      {`${twoDigit(Math.floor(seconds / 60))}:${twoDigit(seconds % 60)}`}
    </Text>
  );
}
