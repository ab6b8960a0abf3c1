import { Keyboard } from 'react-native';

import { rememberScreen, rememberTop } from '#/core/navigation';
import { inAppBrowser } from '#/platform/links/inAppBrowser';
import { closeDateDialog } from '#/platform/pickers/datePicker';
import { asides, lastOpenedNow } from './asides';
import { QVActionSheet } from './QVActionSheet';
import { QVAlert } from './QVAlert';

/**
 * Opens a screen that nothing on the present one leads to: a call, or what a message or a link names. A sheet, an
 * alert or a picture that is open would cover it. They are there again, as they were, when that screen has closed.
 */
export async function openOver(open: () => unknown): Promise<void> {
  const wasInFront = rememberScreen();
  const below = rememberTop();
  const upTo = lastOpenedNow();
  Keyboard.dismiss();
  closeDateDialog();
  inAppBrowser.close();
  await open();
  if (wasInFront()) return;
  // Their own screen has gone, or stands at another tab.
  if (below.isOnTop() || !below.isOpen()) return closeOpened(upTo);

  const aside = { upTo };
  asides.set([...asides.get(), aside]);
  below.whenUncovered(() => {
    if (!below.isOpen()) closeOpened(upTo);
    asides.set(asides.get().filter((other) => other !== aside));
  });
}

function closeOpened(upTo: number): void {
  QVActionSheet.discard(upTo);
  QVAlert.discard(({ id }) => id <= upTo);
}
