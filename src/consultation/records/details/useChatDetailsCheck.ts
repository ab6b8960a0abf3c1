import { useEffect } from 'react';

import { showConfirmChatInfoPopUp } from '#/consultation/shared/popups';
import type { Navigation } from '#/core/routes';
import { keyValue } from '#/platform/storage/keyValue';
import { SCREEN_SETTLES_MS, useIsScreenReaderOn } from '#/platform/views/screenReader';

const CHECK_DELAY = 10_000;
const LAST_ROUND = 2;

/** Asks a member who stays with a consultation to confirm what its chat recorded: three times at most. */
export function useChatDetailsCheck(consultationId: number | string, navigation: Navigation): void {
  const isHeard = useIsScreenReaderOn();
  useEffect(() => {
    // One who has gone on to a reminder or a booking is not interrupted there.
    const ask = () => check(consultationId, navigation.isFocused);
    // Later it would cut the doctor's advice short, and a phone doesn't tell where to go on with it.
    const timer = setTimeout(ask, isHeard ? SCREEN_SETTLES_MS : CHECK_DELAY);
    return () => clearTimeout(timer);
  }, [consultationId, navigation, isHeard]);
}

async function check(consultationId: number | string, isStillHere: () => boolean): Promise<void> {
  if (!isStillHere()) return;
  const key = `ConfirmChatInfoPopUp${consultationId}` as const;
  const stored = Number.parseInt((await keyValue.get(key)) ?? '', 10);
  const round = Number.isNaN(stored) ? 0 : stored + 1;
  if (round > LAST_ROUND) return;
  void showConfirmChatInfoPopUp(consultationId, isStillHere);
  await keyValue.set(key, String(round));
}
