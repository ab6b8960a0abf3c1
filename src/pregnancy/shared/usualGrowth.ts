import type { PhrPerson } from '#/core/records/health';
import { dayOf, today } from '#/core/time/days';
import { heightWeight } from './heightWeight';

/** The centimetres and kilograms that are usual for this child, as the table writes them. */
export function usualGrowth({ gender, date_of_birth }: PhrPerson) {
  if (!date_of_birth || today().isBefore(dayOf(date_of_birth))) return undefined;
  const months = today().diff(dayOf(date_of_birth), 'month');
  const age = months < 24 ? `${months} months` : `${Math.round(months / 12)} years`;
  const row = heightWeight.find((one) => one.gender === gender && one.age === age);
  return row && { height: metricFigure(row.height), weight: metricFigure(row.weight) };
}

const metricFigure = (text: string): string => /\((\S+)/.exec(text)?.[1] ?? '';
