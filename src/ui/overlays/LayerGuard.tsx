import type { ReactNode } from 'react';

import { t } from '#/core/text/translate';
import { Guard } from '#/ui/status/Guard';
import { showToast } from './toast';

/** A sheet, an alert or a popup that breaks is closed and says so; the screen below it goes on. */
export function LayerGuard({ close, children }: { close: () => void; children: ReactNode }) {
  const giveUp = () => {
    showToast(t('somethingWrong'));
    close();
  };
  return <Guard onBroken={giveUp}>{children}</Guard>;
}
