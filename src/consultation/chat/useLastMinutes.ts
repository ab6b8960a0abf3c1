import { useEffect } from 'react';
import { AppState } from 'react-native';

import { t } from '#/core/text/translate';
import { showToast } from '#/ui/overlays/toast';
import { timestampNow } from './chatTime';

const TICK_MS = 1000;
/** In seconds: time to ask what is still to be asked, and to send it. */
const LAST_MINUTES = 5 * 60;
const LAST_MINUTE = 60;

/** Says that a chat is about to end, at `endTime` in milliseconds. Outside it, `whose` tells which. */
export function useLastMinutes(endTime = 0, whose?: string): void {
  useEffect(() => {
    let said: string | undefined;
    const tell = () => {
      const seconds = endTime / 1000 - timestampNow();
      // Kept until they are back, it would no longer be true.
      if (seconds <= 0 || seconds > LAST_MINUTES || AppState.currentState === 'background') return;
      const ending = seconds > LAST_MINUTE ? 'chatEndsSoon' : 'chatEndsInAMinute';
      if (ending !== said) showToast(t(ending), { body: whose });
      said = ending;
    };
    if (!endTime) return;
    tell();
    const ticking = setInterval(tell, TICK_MS);
    return () => clearInterval(ticking);
  }, [endTime, whose]);
}
