import { useEffect } from 'react';
import { AppState, Keyboard } from 'react-native';
import { isLockOn } from '#/core/session/bioLock';
import { Constants } from '#/core/settings/constants';
import { exitApp } from '#/platform/backButton';
import { steadyNow } from '#/platform/steadyClock';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useBackButton } from '#/ui/overlays/backButton';
import { lock, useIsLockInFront } from '#/ui/overlays/lock';

/** Long enough to copy a code out of a message. Whoever the phone is handed to comes soon after. */
const LOCKS_AFTER_MS = 60_000;

export async function readLock(): Promise<void> {
  lock.set((await isLockOn()) ? 'locked' : 'open');
}

/**
 * For a member who has asked for it, the app opens behind a biometric check: at its start, and after a while away. Nobody
 * has to pass it to take a call, which lies above the lock as long as it lasts.
 */
export function useLock() {
  const state = useTinyStore(lock);
  const isInFront = useIsLockInFront();

  useEffect(() => {
    // The start has read it before the first picture.
    if (lock.get() === 'unread') readLock();
    let left = 0;
    const subscription = AppState.addEventListener('change', (appState) => {
      if (appState !== 'active' && lock.get() === 'open' && Constants.BIO_AUTH_ACTIVE) {
        left = steadyNow();
        lock.set('left');
      } else if (appState === 'active' && lock.get() === 'left') {
        lock.set(steadyNow() - left >= LOCKS_AFTER_MS ? 'locked' : 'open');
      }
    });
    return () => {
      subscription.remove();
      lock.set('unread');
    };
  }, []);

  useEffect(() => {
    // It would stand above the lock.
    if (isInFront) Keyboard.dismiss();
  }, [isInFront]);

  // It must not lead back through the screens that the lock hides.
  useBackButton(isInFront, () => exitApp?.(), 'lock');
  return { state, isCovered: state === 'unread' || isInFront };
}
