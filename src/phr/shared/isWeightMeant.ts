import type { PhrPerson } from '#/core/records/health';
import { UNUSUAL_CHANGE, UNUSUAL_WEIGHT } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { usualGrowth } from '#/pregnancy/shared/usualGrowth';
import { askWhether } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { ageText, isGrowing } from './age';
import { possibleMeasure, weighedOn } from './measures';

/**
 * Asks about a new weight that is far from the last one, or from what is usual at a child's age: a digit too many, swapped
 * figures, a slider that was touched, or a parent's weight. Doses go by it.
 */
export async function isWeightMeant(person: PhrPerson, weight: string): Promise<boolean | undefined> {
  const known = possibleMeasure('weight', person);
  if (!Number(weight) || Number(weight) === known) return true;
  const isFar = (other: unknown, limit: number) => {
    const share = Number(weight) / Number(other);
    return Math.max(share, 1 / share) >= limit;
  };
  const isChild = isGrowing(person);
  const isUnusual = isChild && isFar(usualGrowth(person)?.weight, UNUSUAL_WEIGHT);
  if (!isUnusual && !isFar(known, UNUSUAL_CHANGE)) return true;
  const age = isChild && `${t('theAge')}: ${ageText(person.date_of_birth)}`;
  const body = [recordedWeight(person), age].filter(Boolean).join('\n');
  return askWhether({ title: t('isWeightMeant', weight), body });
}

/** The old weight, with its day where that is known. */
export function recordedWeight(person: PhrPerson): string | undefined {
  const day = dayText(weighedOn(person));
  const weight = possibleMeasure('weight', person);
  return weight ? t('recordedWeight', `${weight} ${t('unit_kg')}${day && ` (${day})`}`) : undefined;
}
