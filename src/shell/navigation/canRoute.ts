import { tinyStore } from '#/ui/hooks/tinyStore';

/** What may open once the navigator has every screen: a call lies above the lock. The root view sets it. */
export const canRoute = tinyStore<'nothing' | 'calls' | 'all'>('nothing');

/** What opens a screen without the user's press waits here: a link, a message, the last run's consultation. */
export function untilRoutable(isCall = false): Promise<void> {
  const isReady = () => canRoute.get() === 'all' || (isCall && canRoute.get() === 'calls');
  return new Promise((resolve) => {
    if (isReady()) return resolve();
    const end = canRoute.subscribe(() => {
      if (!isReady()) return;
      end();
      resolve();
    });
  });
}
