import { openConsultation } from '#/consultation/shared/running';
import { stackRoutes } from '#/core/navigation';
import { begunHere } from '#/core/session/begunHere';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { openOver } from '#/ui/overlays/openOver';
import { placeOf } from './showing';

/**
 * For whoever has just signed in while a consultation of the account waits. Their own phone may have run out of battery,
 * and the doctor rings aloud only where the consultation was begun.
 */
export function askWhoWaits(): void {
  const running = () => Constants.store?.getState().consultation ?? null;
  const request = running();
  if (!isWithDoctors(request) || begunHere.has(request.id)) return;
  // Who is there already needs no question over the doctor's call.
  if (['room', 'wait'].includes(placeOf(request.id, stackRoutes()))) return;
  askFirst({ title: t('isDoctorAwaitedHere'), body: request.patient?.name }, () => {
    begunHere.add(request.id);
    const current = running();
    if (isWithDoctors(current) && current.id === request.id) openOver(() => openConsultation(current));
  });
}
