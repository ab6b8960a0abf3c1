import type { PhrPerson } from '#/core/records/health';
import { dayOf, today } from '#/core/utils/days';
import { heightWeight } from './heightWeight';

const monthsOld = ({ date_of_birth }: PhrPerson) => today().diff(dayOf(date_of_birth), 'month');

/** In the first two years a child who was born early is smaller than others of its age. */
export const countsMonths = (child: PhrPerson): boolean => monthsOld(child) < 24;

/** The centimetres and kilograms that are usual for this child, as the table writes them. */
export function usualGrowth(child: PhrPerson) {
  const { gender, date_of_birth } = child;
  if (!date_of_birth || today().isBefore(dayOf(date_of_birth))) return undefined;
  const months = monthsOld(child);
  const age = countsMonths(child) ? `${months} months` : `${Math.floor(months / 12)} years`;
  const row = heightWeight.find((one) => one.gender === gender && one.age === age);
  return row && { height: metricFigure(row.height), weight: metricFigure(row.weight) };
}

const metricFigure = (text: string): string => /\((\S+)/.exec(text)?.[1] ?? '';
