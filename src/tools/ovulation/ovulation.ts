import { dayOf, today } from '#/core/utils/days';
import { dueDay } from '#/pregnancy/shared/weeks';

/** Dates are "YYYY-MM-DD": without its year, "01-07" is the first of July to many. */
export type OvulationInfo = {
  cycleLength: number;
  /** The next period should have come. */
  isLate: boolean;
  fertilityWindowStart: string;
  fertilityWindowEnd: string;
  nextOvulationDate: string;
  nextPeriodDate: string;
  /** Of a child from the fertile days that are told, or from the cycle that may have been followed by a pregnancy. */
  estimatedDueDate: string;
};

/** From the ovulation to the next period, however long the cycle is. */
const LUTEAL_DAYS = 14;
const FERTILE_DAYS_BEFORE = 5;
const FERTILE_DAYS_AFTER = 1;

/**
 * Of the cycle that began with the last period. Once its fertile days are over, those of the next follow, with their
 * ovulation. A period that is late may be a pregnancy: nothing is told of further cycles then.
 */
export function calculateOvulationInfo(lastPeriod: string, cycleLength: number): OvulationInfo {
  const dayOfCycle = (days: number) => dayOf(lastPeriod).add(days, 'day');
  const first = cycleLength - LUTEAL_DAYS;
  const isOver = dayOfCycle(first + FERTILE_DAYS_AFTER).isBefore(today());
  const ovulation = isOver ? first + cycleLength : first;

  const isLate = dayOfCycle(cycleLength).isBefore(today());

  const whole = 'YYYY-MM-DD';
  return {
    cycleLength,
    isLate,
    fertilityWindowStart: dayOfCycle(ovulation - FERTILE_DAYS_BEFORE).format(whole),
    fertilityWindowEnd: dayOfCycle(ovulation + FERTILE_DAYS_AFTER).format(whole),
    nextOvulationDate: dayOfCycle(ovulation).format(whole),
    nextPeriodDate: dayOfCycle(cycleLength).format(whole),
    // As everywhere in the app and at the doctor's, from the first day of the period.
    estimatedDueDate: dueDay(dayOfCycle(isOver && !isLate ? cycleLength : 0).format(whole)),
  };
}
