import type { PhrPerson } from '#/core/records/health';
import type { Pregnancy } from '#/core/records/pregnancy';
import { dayOf } from '#/core/time/days';
import { isChild } from '#/phr/shared/relations';
import { EARLIEST_BIRTH_WEEKS } from './weeks';

/** Whether a child is the one that was expected. */
export function isBornOf(pregnancy: Pregnancy | null | undefined, child: PhrPerson): boolean {
  const lastPeriod = dayOf(pregnancy?.date_of_last_period_first_day);
  return isChild(child) && dayOf(child.date_of_birth).diff(lastPeriod, 'week') >= EARLIEST_BIRTH_WEEKS;
}
