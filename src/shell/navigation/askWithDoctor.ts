import { isWithDoctor } from '#/consultation/shared/running';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';
import { openOver } from '#/ui/overlays/openOver';

/** For whatever a message or a link opens: asks who has a doctor in the chat or on the line. */
export function askWithDoctor(goOn: () => unknown): void {
  if (isWithDoctor()) askFirst({ title: t('leaveDoctorQuestion') }, () => openOver(goOn));
  else goOn();
}
