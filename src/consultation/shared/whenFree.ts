import { stackRoutes } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { isLayerOpen } from '#/ui/overlays/layers';
import { isOccupied } from './running';

const ASK_AGAIN = 1000;
const UNTIL_DRAWN = 100;

/** No question or warning may cover a form, a payment or a call. */
export const isBusy = () =>
  isOccupied(stackRoutes().slice(1), Constants.store?.getState().consultation ?? null) || isLayerOpen();

export const lastTurn = tinyStore(0);
/** Once it is drawn, it holds up the next by itself. */
const isBeingDrawn = () => Math.abs(Date.now() - lastTurn.get()) < UNTIL_DRAWN;

/**
 * For a question or a warning that nobody has asked for: waits until the member is at the tabs, or no longer held up, and
 * lets one through at a time. Settles with whether it is still due by then.
 */
export async function whenFree(isDue: () => boolean, isHeldUp = isBusy): Promise<boolean> {
  while (isDue() && (isHeldUp() || isBeingDrawn())) {
    await new Promise((resolve) => setTimeout(resolve, ASK_AGAIN));
  }
  if (!isDue()) return false;
  lastTurn.set(Date.now());
  return true;
}
