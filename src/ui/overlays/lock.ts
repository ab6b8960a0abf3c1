import { useEffect } from 'react';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';

/** `left`: open, while another app is in front. Until the phone's answer is `unread`, nothing shows. */
type Lock = 'unread' | 'locked' | 'open' | 'left';

/** The biometric lock of the whole app. The root view turns it. */
export const lock = tinyStore<Lock>('unread');

export const isClosed = (state: Lock): boolean => state === 'locked' || state === 'left';

/** A call that rings or runs stays in reach, as on any phone. What is behind it is locked again afterwards. */
export const isCalling = tinyStore(false);

export function useCallAboveLock(isOn = true): void {
  useEffect(() => {
    if (!isOn) return;
    isCalling.set(true);
    return () => isCalling.set(false);
  }, [isOn]);
}

/** The lock stands in front of everything, and is not put aside for a call. */
export function useIsLockInFront(): boolean {
  const isOnCall = useTinyStore(isCalling);
  return useTinyStore(lock) === 'locked' && !isOnCall;
}
