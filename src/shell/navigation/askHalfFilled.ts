import { isWithDoctor } from '#/consultation/shared/running';
import { isHalfFilled, stackRoutes } from '#/core/navigation';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { openOver } from '#/ui/overlays/openOver';

/** For whatever a message or a link opens: asks who has a doctor in the chat or on the line. */
export function askWithDoctor(goOn: () => unknown): void {
  if (isWithDoctor()) askFirst({ title: t('leaveDoctorQuestion') }, () => openOver(goOn));
  else goOn();
}

/** For what closes screens besides, as one does that leads to a tab. */
export function askHalfFilled(goOn: () => unknown): void {
  if (isWithDoctor()) askWithDoctor(goOn);
  else askWhoHasTyped(goOn);
}

export function askWhoHasTyped(goOn: () => unknown): void {
  if (isHalfFilled()) askFirst({ title: t('confirmBackMsg') }, () => openOver(goOn));
  else goOn();
}

/** For what opens later than it was asked for: whoever has begun to write meanwhile comes to an end with it first. */
export function untilNobodyWrites(): Promise<void> {
  const asking = currentMember()?.userId;
  return new Promise((resolve) => {
    if (!isHalfFilled()) return resolve();
    const stop = Constants.navigator?.addListener('state', () => {
      if (stackRoutes().length > 1) return;
      stop?.();
      if (asking === undefined || asking === currentMember()?.userId) resolve();
    });
  });
}
