import { tinyStore } from '#/ui/hooks/tinyStore';

/** True once the navigator has every screen and the lock is open. The root view sets it. */
export const canRoute = tinyStore(false);

/** What opens a screen without the user's press waits here: a link, a message, the last run's consultation. */
export function untilRoutable(): Promise<void> {
  return new Promise((resolve) => {
    if (canRoute.get()) return resolve();
    const end = canRoute.subscribe(() => {
      if (!canRoute.get()) return;
      end();
      resolve();
    });
  });
}
