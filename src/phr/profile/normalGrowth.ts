import type { PhrPerson } from '#/core/records/health';
import { englishAge } from '#/phr/shared/age';
import { heightWeight } from '#/pregnancy/shared/heightWeight';

/** What a child of this age and gender usually measures and weighs, in whole centimetres and kilograms. */
export function normalGrowth({ gender, date_of_birth }: PhrPerson) {
  const age = englishAge(date_of_birth);
  const row = heightWeight.find((one) => one.gender === gender && one.age === age);
  return row && { height: metricFigure(row.height), weight: metricFigure(row.weight) };
}

/** The figure in brackets. */
function metricFigure(text: string): number {
  return Number.parseInt(text.split('(')[1] ?? '', 10);
}
