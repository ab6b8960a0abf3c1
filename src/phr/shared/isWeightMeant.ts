import type { PhrPerson } from '#/core/records/health';
import { UNUSUAL_WEIGHT } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { usualGrowth } from '#/pregnancy/shared/usualGrowth';
import { askWhether } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { ageText, isGrowing } from './age';
import { possibleMeasure, weighedOn } from './measures';

/**
 * Asks about a new weight that is far from a child's usual one, or from an adult's last one: a digit too many, swapped
 * figures, or a parent's. Doses go by it.
 */
export async function isWeightMeant(person: PhrPerson, weight: string): Promise<boolean> {
  const known = possibleMeasure('weight', person);
  const isChild = isGrowing(person);
  const usual = isChild ? Number(usualGrowth(person)?.weight) : known;
  if (!usual || !Number(weight) || Number(weight) === known) return true;
  const share = Number(weight) / usual;
  if (Math.max(share, 1 / share) < UNUSUAL_WEIGHT) return true;
  const body = isChild ? `${t('theAge')}: ${ageText(person.date_of_birth)}` : recordedWeight(person);
  return askWhether({ title: t('isWeightMeant', weight), body });
}

/** The old weight, with its day where that is known. */
export function recordedWeight(person: PhrPerson): string | undefined {
  const day = dayText(weighedOn(person));
  const weight = possibleMeasure('weight', person);
  return weight ? t('recordedWeight', `${weight} ${t('unit_kg')}${day && ` (${day})`}`) : undefined;
}
