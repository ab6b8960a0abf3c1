import { isHalfFilled } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';

/** For a message or a link that closes screens, as one does that leads to a tab: asks whoever has typed on one. */
export function askHalfFilled(goOn: () => unknown): void {
  if (isHalfFilled()) askFirst({ title: t('confirmBackMsg') }, goOn);
  else goOn();
}
