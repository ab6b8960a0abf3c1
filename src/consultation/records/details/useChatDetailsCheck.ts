import { useEffect } from 'react';

import { showConfirmChatInfoPopUp } from '#/consultation/shared/popups';
import type { Navigation } from '#/core/routes';
import { keyValue } from '#/platform/storage/keyValue';

const CHECK_DELAY = 10_000;
const LAST_ROUND = 2;

/** Asks a member who stays with a consultation to confirm what its chat recorded: three times at most. */
export function useChatDetailsCheck(consultationId: number | string, navigation: Navigation): void {
  useEffect(() => {
    // One who has gone on to a reminder or a booking is not interrupted there.
    const timer = setTimeout(() => check(consultationId, navigation.isFocused), CHECK_DELAY);
    return () => clearTimeout(timer);
  }, [consultationId, navigation]);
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
