import { isHalfFilled } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { askFirst } from '#/ui/overlays/askFirst';

/** For a message or a link that leads to a tab, and so closes the screens above it: asks whoever has typed on one. */
export function askHalfFilled(goOn: () => unknown): void {
  if (isHalfFilled()) askFirst({ title: t('confirmBackMsg') }, goOn);
  else goOn();
}
