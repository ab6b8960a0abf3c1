import dayjs from 'dayjs';

import { findWhenFree } from '#/consultation/shared/whenFree';
import { hasEnded } from '#/core/medicine/course';
import { sessionNumber } from '#/core/session/secureStore';
import { joined } from '#/platform/joined';
import { storage } from '#/platform/storage/fastStore';
import { askToRing, getsNoMessages, isHeard } from '#/ui/overlays/askToRing';
import { alarmsOf } from '../drugs/alarmsOf';
import { asTheyStand } from '../due';
import { readRemindersOnce } from '../readReminders';

const TOLD = 'silenceTold';

/**
 * An account's alarms ring on each phone where it is signed in. Who relies on them has no reason to look at their list,
 * so a phone that stays silent says so by itself. "Not now" holds for the day, and until a dose has passed unanswered.
 */
export const tellOfSilence = joined(async (): Promise<void> => {
  const awaited = await findWhenFree(async () => {
    const { data = [] } = await readRemindersOnce();
    return data.some(({ end_date }) => !hasEnded(end_date)) ? data : undefined;
  });
  if (!awaited) return;
  const now = dayjs();
  const told = dayjs(storage.getNumber(TOLD) || 0);
  const isMissed = asTheyStand(awaited.flatMap((one) => alarmsOf(one, now))).some(
    ({ at, answer }) => at.isAfter(told) && !at.isAfter(now) && !answer,
  );
  // Who has set an alarm clock instead answers nothing here.
  const isAnswered = !isMissed || (await getsNoMessages());
  const isTold = told.valueOf() > 0 && (told.isSame(now, 'day') || isAnswered);
  const mayRing = await (isTold ? isHeard('drugReminders') : askToRing('medicinesAreSilent'));
  if (mayRing) storage.delete(TOLD);
  else if (!isTold) storage.set(TOLD, now.valueOf());
}, sessionNumber);
