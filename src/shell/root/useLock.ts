import { useEffect } from 'react';
import { AppState, Keyboard } from 'react-native';
import { Constants } from '#/core/settings/constants';
import { exitApp } from '#/platform/backButton';
import { steadyNow } from '#/platform/steadyClock';
import { isLockOn } from '#/settings/shared/bioLock';
import { useTinyStore } from '#/ui/hooks/tinyStore';
import { useBackButton } from '#/ui/overlays/backButton';
import { lock, useIsLockInFront } from '#/ui/overlays/lock';

/** Long enough to copy a code out of a message, or to look something up. */
const LOCKS_AFTER_MS = 5 * 60 * 1000;

export async function readLock(): Promise<void> {
  lock.set((await isLockOn()) ? 'locked' : 'open');
}

/** For a member who has asked for it, the app opens behind a biometric check: at its start, and after a while away. */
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
        if (steadyNow() - left < LOCKS_AFTER_MS) return lock.set('open');
        // It would stand above the lock.
        Keyboard.dismiss();
        lock.set('locked');
      }
    });
    return () => {
      subscription.remove();
      lock.set('unread');
    };
  }, []);

  // It must not lead back through the screens that the lock hides.
  useBackButton(isInFront, () => exitApp?.(), 'lock');
  return { state, isCovered: state === 'unread' || isInFront };
}
