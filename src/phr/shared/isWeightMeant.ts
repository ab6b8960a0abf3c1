import type { PhrPerson } from '#/core/records/health';
import { UNUSUAL_WEIGHT } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { usualGrowth } from '#/pregnancy/shared/usualGrowth';
import { askWhether } from '#/ui/overlays/askFirst';
import { ageText, isGrowing } from './age';
import { measureText } from './measures';

/** Asks about a child's new weight that is far from usual: swapped figures, or a parent's. Doses go by it. */
export async function isWeightMeant(person: PhrPerson, weight: string): Promise<boolean> {
  const usual = isGrowing(person) && Number(usualGrowth(person)?.weight);
  if (!usual || !Number(weight) || weight === measureText(person.weight)) return true;
  const share = Number(weight) / usual;
  if (Math.max(share, 1 / share) < UNUSUAL_WEIGHT) return true;
  const body = `${t('theAge')}: ${ageText(person.date_of_birth)}`;
  return askWhether({ title: t('isWeightMeant', weight), body });
}
