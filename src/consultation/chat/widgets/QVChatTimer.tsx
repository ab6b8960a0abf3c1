import { useEffect, useState } from 'react';

import { secondsToTime, timestampNow } from '#/consultation/chat/chatTime';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { twoDigit } from '#/core/utils/numbers';
import { announce } from '#/ui/text/announcements';
import { Text } from '#/ui/text/Text';

const TICK_MS = 1000;
/** In seconds. Time to ask what is still to be asked. */
const LAST_MINUTES = 5 * 60;

/** It only counts: the end of the chat comes from its server. `endTime` is in milliseconds. */
export function QVChatTimer({ endTime }: { endTime: number }) {
  const [now, setNow] = useState(timestampNow);
  useEffect(() => {
    const ticking = setInterval(() => setNow(timestampNow()), TICK_MS);
    return () => clearInterval(ticking);
  }, []);

  const seconds = Math.max(0, endTime / 1000 - now);
  const isEnding = seconds > 0 && seconds <= LAST_MINUTES;
  useEffect(() => {
    if (isEnding) announce(t('chatEndsSoon'));
  }, [isEnding]);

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
