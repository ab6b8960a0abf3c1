import { stackRoutes } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { isOccupied } from './running';

const ASK_AGAIN = 1000;

/** No question or warning may cover a form, a payment or a call. */
export const isBusy = () =>
  isOccupied(stackRoutes().slice(1), Constants.store?.getState().consultation ?? null) ||
  QVActionSheet.isShowing();

/** Waits until the member is at the tabs. Settles with whether the question is still due by then. */
export async function whenFree(isDue: () => boolean): Promise<boolean> {
  while (isDue() && isBusy()) await new Promise((resolve) => setTimeout(resolve, ASK_AGAIN));
  return isDue();
}
