import { openConsultation } from '#/consultation/shared/running';
import { stackRoutes } from '#/core/navigation';
import { begunHere } from '#/core/session/begunHere';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { isLayerOpen } from '#/ui/overlays/layers';
import { openOver } from '#/ui/overlays/openOver';

/**
 * For whoever has just signed in while a consultation of the account waits. Their own phone may have run out of battery,
 * and the doctor rings aloud only where the consultation was begun.
 */
export function askWhoWaits(): void {
  const running = () => Constants.store?.getState().consultation ?? null;
  const request = running();
  if (!isWithDoctors(request) || begunHere.has(request.id)) return;
  // Anywhere else it would lie over the doctor's call, a form or a payment.
  if (stackRoutes().length > 1 || isLayerOpen()) return;
  askFirst({ title: t('isDoctorAwaitedHere'), body: request.patient?.name }, () => {
    begunHere.add(request.id);
    const current = running();
    if (isWithDoctors(current) && current.id === request.id) openOver(() => openConsultation(current));
  });
}
