import { dayOf, today } from '#/core/utils/days';

/** Dates are "YYYY-MM-DD": without its year, "01-07" is the first of July to many. */
export type OvulationInfo = {
  cycleLength: number;
  fertilityWindowStart: string;
  fertilityWindowEnd: string;
  /** The next from today on. */
  nextOvulationDate: string;
  nextPeriodDate: string;
  estimatedDueDate: string;
};

/** From the ovulation to the next period, however long the cycle is. */
const LUTEAL_DAYS = 14;
const FERTILE_DAYS_BEFORE = 5;
const FERTILE_DAYS_AFTER = 1;
const PREGNANCY_DAYS = 280;

/**
 * Of the cycle that runs today, since the last period that she has written down may be some cycles old.
 */
export function calculateOvulationInfo(lastPeriod: string, cycleLength: number): OvulationInfo {
  const daysSince = today().diff(dayOf(lastPeriod), 'day');
  const cyclesSince = Math.max(0, Math.ceil(daysSince / cycleLength) - 1);
  const dayOfCycle = (days: number) => dayOf(lastPeriod).add(cyclesSince * cycleLength + days, 'day');
  const ovulation = cycleLength - LUTEAL_DAYS;
  const hasPassed = dayOfCycle(ovulation).isBefore(today());

  const whole = 'YYYY-MM-DD';
  return {
    cycleLength,
    fertilityWindowStart: dayOfCycle(ovulation - FERTILE_DAYS_BEFORE).format(whole),
    fertilityWindowEnd: dayOfCycle(ovulation + FERTILE_DAYS_AFTER).format(whole),
    nextOvulationDate: dayOfCycle(ovulation + (hasPassed ? cycleLength : 0)).format(whole),
    nextPeriodDate: dayOfCycle(cycleLength).format(whole),
    estimatedDueDate: dayOfCycle(PREGNANCY_DAYS).format(whole),
  };
}
