import { useEffect } from 'react';
import { tinyStore } from '#/ui/hooks/tinyStore';

/** `left`: open, while another app is in front. Until the phone's answer is `unread`, nothing shows. */
export type Lock = 'unread' | 'locked' | 'open' | 'left';

/** The biometric lock of the whole app. The root view turns it. */
export const lock = tinyStore<Lock>('unread');

export const isClosed = (state: Lock): boolean => state === 'locked' || state === 'left';

/** An answered call stays in reach of whoever talks, though the app was away. What is behind it is locked afterwards. */
export const isTalking = tinyStore(false);

export function useTalk(isAnswered = true): void {
  useEffect(() => {
    if (!isAnswered) return;
    isTalking.set(true);
    return () => isTalking.set(false);
  }, [isAnswered]);
}
