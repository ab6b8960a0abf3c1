import { useEffect, useState } from 'react';

import { secondsToTime, timestampNow } from '#/consultation/chat/chatTime';
import { useLastMinutes } from '#/consultation/chat/useLastMinutes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { twoDigit } from '#/core/utils/numbers';
import { Text } from '#/ui/text/Text';

const TICK_MS = 1000;

/** It only counts: the end of the chat comes from its server. `endTime` is in milliseconds. */
export function QVChatTimer({ endTime }: { endTime: number }) {
  useLastMinutes(endTime);
  const [now, setNow] = useState(timestampNow);
  useEffect(() => {
    const ticking = setInterval(() => setNow(timestampNow()), TICK_MS);
    return () => clearInterval(ticking);
  }, []);

  const seconds = Math.max(0, endTime / 1000 - now);
  // The doctor may stay for as long as he likes.
  if (seconds === 0) return null;
  const { h, m, s } = secondsToTime(seconds);
  const left = `${h > 0 ? `${h}:` : ''}${twoDigit(m)}:${twoDigit(s)}`;
  return (
    <Text testID="remainingTime" accessibilityRole="timer" maxFontSizeMultiplier={1.3} style={styles.text}>
      {`${t('remainingTime')} ${left}`}
    </Text>
  );
}

const styles = createStyles({
  text: { color: 'white', fontSize: '$11n', lineHeight: 20, fontVariant: ['tabular-nums'] },
});
