import { storage } from '#/platform/storage/fastStore';

/** A change of this much is kept for the next start; less makes no difference to a token. */
const WORTH_KEEPING_MS = 60_000;

let kept: number | undefined;
let behind: number | undefined;

const keptDifference = () => {
  kept ??= storage.getNumber('clockBehind') ?? 0;
  return kept;
};

/**
 * The time by the servers' clock, by which their tokens run out. A phone's own clock may be hours off, and days.
 */
export const serverNow = (): number => Date.now() + (behind ?? keptDifference());

/** Takes the time at which a server has written something: an answer, or a token that has just come. */
export function learnServerTime(moment: number): void {
  if (!Number.isFinite(moment)) return;
  behind = moment - Date.now();
  if (Math.abs(behind - keptDifference()) < WORTH_KEEPING_MS) return;
  kept = behind;
  storage.set('clockBehind', behind);
}
