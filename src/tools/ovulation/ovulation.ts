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

export function calculateOvulationInfo(lastPeriod: string, cycleLength: number): OvulationInfo {
  const dayOfCycle = (days: number) => dayOf(lastPeriod).add(days, 'day');
  const ovulation = cycleLength - LUTEAL_DAYS;
  const start = dayOfCycle(ovulation - FERTILE_DAYS_BEFORE);
  const end = dayOfCycle(ovulation + FERTILE_DAYS_AFTER);
  const daysSince = today().diff(dayOfCycle(ovulation), 'day');
  const cyclesSince = Math.max(0, Math.ceil(daysSince / cycleLength));

  const whole = 'YYYY-MM-DD';
  return {
    cycleLength,
    fertilityWindowStart: start.format(whole),
    fertilityWindowEnd: end.format(whole),
    nextOvulationDate: dayOfCycle(ovulation + cyclesSince * cycleLength).format(whole),
    nextPeriodDate: dayOfCycle(cycleLength).format(whole),
    estimatedDueDate: dayOfCycle(PREGNANCY_DAYS).format(whole),
  };
}
