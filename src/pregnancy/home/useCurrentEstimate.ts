import { useEffect } from 'react';

import type { Pregnancy } from '#/core/records/pregnancy';
import { addPregnancy } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { dayOf, today } from '#/core/utils/days';

const DAYS_OF_MONTH = 30.5;
const LAST_MONTH = 9;

/** No server counts the weeks of an estimate on, so the phone does, whenever the home comes into view. */
export function useCurrentEstimate(pregnancy: Pregnancy | null, isHomeInView: boolean): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    const older = pregnancy?.pregnancyType && isHomeInView && grownOlder(pregnancy);
    if (older) dispatch(addPregnancy(older));
  }, [pregnancy, isHomeInView, dispatch]);
}

/** Nothing while it is as of today. */
function grownOlder(estimate: Pregnancy): Pregnancy | undefined {
  const age = estimate.approximate_age_of_pregnancy;
  const daysPassed = today().diff(dayOf(Number(estimate.lastCheck)), 'day');
  if (!age || !(daysPassed > 0)) return undefined;

  const days = Number(age.weeks) * 7 + Number(age.days) + daysPassed;
  const weeks = Math.floor(days / 7);
  const months = Math.min(LAST_MONTH, Math.floor(days / DAYS_OF_MONTH) + 1);
  return {
    ...estimate,
    current_week: weeks,
    approximate_age_of_pregnancy: { weeks, months, days: days % 7 },
    lastCheck: String(Date.now()),
  };
}
