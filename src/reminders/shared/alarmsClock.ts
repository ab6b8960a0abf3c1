import { localMoment } from '#/core/utils/moments';
import { storage } from '#/platform/storage/fastStore';

const shownNow = () => localMoment(Date.now()).utcOffset();

/**
 * By how many minutes the phone's clock has moved since the alarms were set, or have rung at their hour. Nobody knows by
 * whose clock the servers ring. Summer time is theirs, too.
 */
export function clockMoved(): number {
  const offset = shownNow();
  const moved = offset - (storage.getNumber('alarmsOffset') ?? offset);
  return Math.abs(moved) <= 60 ? 0 : moved;
}

export const alarmsGoByThisClock = (): void => storage.set('alarmsOffset', shownNow());
