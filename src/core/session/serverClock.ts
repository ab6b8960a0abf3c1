import { steadyNow } from '#/platform/steadyClock';
import { storage } from '#/platform/storage/fastStore';

/** A change of this much is kept for the next start; less makes no difference to a token. */
const WORTH_KEEPING_MS = 60_000;

/** When the phone's steady count began, by the servers' clock. That still holds once somebody sets the phone's. */
let countBegan: number | undefined;

const keptDifference = () => storage.getNumber('clockBehind') ?? 0;

/**
 * The time by the servers' clock, by which their tokens run out. A phone's own clock may be hours off, and days.
 */
export const serverNow = (): number =>
  countBegan === undefined ? Date.now() + keptDifference() : Math.round(countBegan + steadyNow());

/** How far the phone's clock is behind, as soon as a server has told. It may have been set since the last run. */
export const clockBehind = (): number => (countBegan === undefined ? 0 : serverNow() - Date.now());

/** From here on it is another day, or the other half of it, and no zone that somebody has set by hand. */
const WRONG_FROM_MS = 11 * 60 * 60_000;

export const isClockWrong = (): boolean => Math.abs(clockBehind()) >= WRONG_FROM_MS;

const HALF_HOUR = 30 * 60_000;

/** What the phone's clock shows more than its zone says: many set theirs by hand, for a summer time or on a journey. */
export function minutesSetByHand(): number {
  const ahead = Date.now() - serverNow();
  return Math.abs(ahead) < WRONG_FROM_MS ? Math.round(ahead / HALF_HOUR) * 30 : 0;
}

/** A moment of the servers by the phone's clock: where the summer time has changed, many set theirs an hour ahead by hand. */
export const onPhoneClock = (moment: number): number => moment + Date.now() - serverNow();

/** Takes the time at which a server has written something: an answer, or a token that has just come. */
export function learnServerTime(moment: number): void {
  if (!Number.isFinite(moment)) return;
  countBegan = moment - steadyNow();
  if (Math.abs(clockBehind() - keptDifference()) >= WORTH_KEEPING_MS)
    storage.set('clockBehind', clockBehind());
}
