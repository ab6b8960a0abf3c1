import dayjs, { type Dayjs } from 'dayjs';

import { findWhenFree } from '#/consultation/shared/whenFree';
import { hasEnded } from '#/core/medicine/course';
import { sessionNumber } from '#/core/session/secureStore';
import { t } from '#/core/text/translate';
import { device } from '#/platform/device';
import { joined } from '#/platform/joined';
import { storage } from '#/platform/storage/fastStore';
import { askForPermission } from '#/ui/overlays/askFirst';
import { askToRing, getsNoMessages, isHeard } from '#/ui/overlays/askToRing';
import { type Asked, NEAR } from '../answers';
import { alarmsOf } from '../drugs/alarmsOf';
import { type Alarm, asTheyStand } from '../due';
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
  const doses = asTheyStand(awaited.flatMap((one) => alarmsOf(one, now))).filter(
    ({ at }) => !at.isAfter(now),
  );
  const isMissed = doses.some(({ at, answer }) => at.isAfter(told) && !answer);
  // Who has set an alarm clock instead answers nothing here.
  const isAnswered = !isMissed || (await getsNoMessages());
  const isTold = told.valueOf() > 0 && (told.isSame(now, 'day') || isAnswered);
  const mayRing = await (isTold ? isHeard('drugReminders') : askToRing('medicinesAreSilent'));
  if (mayRing) storage.delete(TOLD);
  else if (!isTold) storage.set(TOLD, now.valueOf());
  if (mayRing && device.os === 'android') tellOfStoppedApp(doses, now);
}, sessionNumber);

/**
 * To save the battery, many Android phones stop an app and hand it no messages, whatever its permissions are, and others
 * are without a line at that hour each day. Only a day on which none came tells. It is said once, until an alarm rings or is set.
 */
function tellOfStoppedApp(doses: Alarm[], now: Dayjs): void {
  const rang = storage.getNumber('medicineRang');
  if (rang === undefined) storage.set('medicineRang', now.valueOf());
  if (!rang || now.diff(rang, 'hours') < 24) return;
  if (!doses.some(({ at }) => at.valueOf() > rang + NEAR && now.diff(at) > NEAR)) return;
  storage.set('medicineRang', 0);
  askForPermission('medicineDidNotRing', 'alarmsNeedLine', 'phoneMayStopApp');
}

/** What must hold for an alarm to be heard, as its form says. */
export function alarmsNeed(kind: Asked): string {
  const isAndroid = device.os === 'android';
  // An Android phone rings for medicines like an alarm clock.
  const canBeMuted = !isAndroid || kind === 'lactationReminder';
  const needs = [t('alarmsNeedLine'), canBeMuted && t('alarmsCanBeMuted'), isAndroid && t('phoneMayStopApp')];
  return needs.filter(Boolean).join(' ');
}
