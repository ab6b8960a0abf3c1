import { startingMedium } from '#/consultation/start/startConsultation';
import { rememberScreen, stackRoutes } from '#/core/navigation';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { steadyNow } from '#/platform/steadyClock';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { isLayerOpen } from '#/ui/overlays/layers';
import { isOccupied } from './running';

const ASK_AGAIN = 1000;
const UNTIL_DRAWN = 100;
/** Longer than until another question is drawn, and less than it takes to settle anything. */
const STILL_TRUE = 3000;

/** No question or warning may cover a form that is about to open or has, a payment or a call. */
export const isBusy = () =>
  startingMedium.get() !== null ||
  isOccupied(stackRoutes().slice(1), Constants.store?.getState().consultation ?? null) ||
  isLayerOpen();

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

/**
 * The same for one that rests on what the servers say: they are asked again after each wait, since it may have been
 * settled in it. Settles with what was found last.
 */
export async function findWhenFree<Found>(
  find: () => Promise<Found | undefined>,
): Promise<Found | undefined> {
  const isSameMember = rememberMember();
  for (;;) {
    const found = await find();
    const foundAt = steadyNow();
    if (!found || !(await whenFree(isSameMember))) return undefined;
    if (steadyNow() - foundAt < STILL_TRUE) return found;
  }
}

/**
 * For what a press brings after some requests. The result shows it at once while the member is still on the screen that
 * was pressed, and else once they are free.
 */
export function fromHere(): (show: () => void) => Promise<void> {
  const [isHere, isSameMember] = [rememberScreen(), rememberMember()];
  return async (show) => {
    if (isHere() ? isSameMember() : await whenFree(isSameMember)) show();
  };
}
