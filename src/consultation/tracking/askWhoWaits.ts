import { otherRunning } from '#/consultation/flow/oneAtATime';
import { openConsultation } from '#/consultation/shared/running';
import { whenFree } from '#/consultation/shared/whenFree';
import { stackRoutes } from '#/core/navigation';
import { begunHere, joinHere } from '#/core/session/begunHere';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { isLayerOpen } from '#/ui/overlays/layers';
import { openOver } from '#/ui/overlays/openOver';

/** Anywhere else it would lie over the doctor's call, a form or a payment. */
const isHeldUp = () => stackRoutes().length > 1 || isLayerOpen();

/**
 * For a phone that doesn't know whether a consultation of the account is awaited on it: the doctor rings aloud only where
 * it was begun. Whoever has just signed in may have another phone, whose battery is empty.
 */
export async function askWhoWaits(): Promise<void> {
  const request = otherRunning();
  if (!request) return;
  const isDue = () => otherRunning()?.id === request.id && !begunHere.has(request.id);
  if (!(await whenFree(isDue, isHeldUp))) return;
  askFirst({ title: t('isDoctorAwaitedHere'), body: request.patient?.name, isFact: true }, () => {
    joinHere(request.id);
    const current = otherRunning();
    if (current?.id === request.id) openOver(() => openConsultation(current));
  });
}
