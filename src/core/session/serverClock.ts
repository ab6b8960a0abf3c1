import { storage } from '#/platform/storage/fastStore';

/** A change of this much is kept for the next start; less makes no difference to a token. */
const WORTH_KEEPING_MS = 60_000;

let behind: number | undefined;

const keptDifference = () => storage.getNumber('clockBehind') ?? 0;

/**
 * The time by the servers' clock, by which their tokens run out. A phone's own clock may be hours off, and days.
 */
export const serverNow = (): number => Date.now() + (behind ?? keptDifference());

/** Takes the time at which a server has written something: an answer, or a token that has just come. */
export function learnServerTime(moment: number): void {
  if (!Number.isFinite(moment)) return;
  behind = moment - Date.now();
  if (Math.abs(behind - keptDifference()) >= WORTH_KEEPING_MS) storage.set('clockBehind', behind);
}
