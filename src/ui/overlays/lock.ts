import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';

/** `left`: open, while another app is in front. Until the phone's answer is `unread`, nothing shows. */
export type Lock = 'unread' | 'locked' | 'open' | 'left';

/** The biometric lock of the whole app. The root view turns it. */
export const lock = tinyStore<Lock>('unread');

/** A call that rings or runs lies above the lock while it shows. What is behind it stays locked. */
export const isCalling = tinyStore(false);

export function useCallAboveLock(isOn: boolean): void {
  const isShown = useIsFocused() && isOn;
  useEffect(() => {
    if (!isShown) return;
    isCalling.set(true);
    return () => isCalling.set(false);
  }, [isShown]);
}

export function useIsLockInFront(): boolean {
  const isOnCall = useTinyStore(isCalling);
  return useTinyStore(lock) === 'locked' && !isOnCall;
}
