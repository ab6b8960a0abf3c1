import { stackRoutes } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { isLayerOpen } from '#/ui/overlays/layers';
import { isOccupied } from './running';

const ASK_AGAIN = 1000;

/** No question or warning may cover a form, a payment or a call. */
export const isBusy = () =>
  isOccupied(stackRoutes().slice(1), Constants.store?.getState().consultation ?? null) || isLayerOpen();

/** Waits until the member is at the tabs, or no longer held up. Settles with whether it is still due by then. */
export async function whenFree(isDue: () => boolean, isHeldUp = isBusy): Promise<boolean> {
  while (isDue() && isHeldUp()) await new Promise((resolve) => setTimeout(resolve, ASK_AGAIN));
  return isDue();
}
