import { showConfirmChatInfoPopUp } from '#/consultation/shared/popups';
import type { Navigation } from '#/core/routes';
import { keyValue } from '#/platform/storage/keyValue';
import { SCREEN_SETTLES_MS, useIsScreenReaderOn } from '#/platform/views/screenReader';
import { useAfter } from '#/ui/hooks/useAfter';

const CHECK_DELAY = 10_000;
const LAST_ROUND = 2;

/** Asks a member who stays with a consultation to confirm what its chat recorded: three times at most. */
export function useChatDetailsCheck(consultationId: number | string, navigation: Navigation): void {
  // Later it would cut the doctor's advice short for who hears it, and a phone doesn't tell where to go on with it.
  const delay = useIsScreenReaderOn() ? SCREEN_SETTLES_MS : CHECK_DELAY;
  // One who has gone on to a reminder or a booking is not interrupted there.
  useAfter(delay, () => check(consultationId, navigation.isFocused));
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
