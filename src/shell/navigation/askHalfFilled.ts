import { isWithDoctor } from '#/consultation/shared/running';
import { isHalfFilled } from '#/core/navigation';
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
