import { dayOf } from '#/core/time/days';

/** Dates are "YYYY-MM-DD": without its year, "01-07" is the first of July to many. */
export type OvulationInfo = {
  cycleLength: number;
  fertilityWindowStart: string;
  fertilityWindowEnd: string;
  /** One cycle after that of the fertile days. */
  nextOvulationDate: string;
  nextPeriodDate: string;
  estimatedDueDate: string;
};

/** From the ovulation to the next period, however long the cycle is. */
const LUTEAL_DAYS = 14;
const FERTILE_DAYS_BEFORE = 5;
const FERTILE_DAYS_AFTER = 1;
const PREGNANCY_DAYS = 280;

export function calculateOvulationInfo(lastPeriod: string, cycleLength: number): OvulationInfo {
  const daysLater = (days: number) => dayOf(lastPeriod).add(days, 'day').format('YYYY-MM-DD');
  const ovulation = cycleLength - LUTEAL_DAYS;
  return {
    cycleLength,
    fertilityWindowStart: daysLater(ovulation - FERTILE_DAYS_BEFORE),
    fertilityWindowEnd: daysLater(ovulation + FERTILE_DAYS_AFTER),
    nextOvulationDate: daysLater(ovulation + cycleLength),
    nextPeriodDate: daysLater(cycleLength),
    estimatedDueDate: daysLater(PREGNANCY_DAYS),
  };
}
