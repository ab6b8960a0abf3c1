import type { PhrPerson } from '#/core/records/health';
import { dayOf, today } from '#/core/utils/days';
import { heightWeight } from './heightWeight';

const monthsOld = ({ date_of_birth }: PhrPerson) => today().diff(dayOf(date_of_birth), 'month', true);

/** In the first two years a child who was born early is smaller than others of its age. */
export const isUnderTwo = (child: PhrPerson): boolean => monthsOld(child) < 24;

/** Newborns lose weight before they gain. Between birth and the first month no usual figure holds. */
export const isInFirstMonth = (child: PhrPerson): boolean => monthsOld(child) < 1;

/** Of "5 months" or "3 years". */
const monthsOf = (age: string) => Number.parseInt(age, 10) * (age.endsWith('years') ? 12 : 1);

/**
 * The centimetres and kilograms that are usual for this child. Between the table's ages they lie between its figures: a
 * baby who has gained nothing in four weeks must not weigh what is usual.
 */
export function usualGrowth(child: PhrPerson) {
  const months = monthsOld(child);
  const rows = heightWeight.filter(({ gender }) => gender === child.gender);
  const place = rows.findLastIndex(({ age }) => monthsOf(age) <= months);
  const [row, next = row] = rows.slice(place);
  if (place < 0 || !row || !next || months >= monthsOf(row.age) + 12) return undefined;
  const share = (months - monthsOf(row.age)) / (monthsOf(next.age) - monthsOf(row.age) || 1);
  const between = (from: string, to: string) => {
    const [first, last] = [from, to].map(metricFigure) as [number, number];
    return String(Number((first + (last - first) * share).toFixed(1)));
  };
  return { height: between(row.height, next.height), weight: between(row.weight, next.weight) };
}

const metricFigure = (text: string): number => Number(/\((\S+)/.exec(text)?.[1]);
