import type { PhrPerson } from '#/core/records/health';
import { personOf } from '#/core/session/family';
import {
  DAYS_TO_REGAIN_WEIGHT,
  SAME_WEIGHT,
  TOO_HEAVY_FOR_BABY,
  UNUSUAL_CHANGE,
  UNUSUAL_FOR_CHILD,
  USUAL_FOR_ADULT,
} from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { isUnderTwo, usualGrowth } from '#/pregnancy/shared/usualGrowth';
import { askWhether } from '#/ui/overlays/askFirst';
import { dayText } from '#/ui/text/dayText';
import { ageOfChild, isGrowing, yearsOf } from './age';
import { isWithin, type MeasureName, possibleMeasure, weighedOn, weighedSince } from './measures';
import { shortName } from './shortName';

/** Who has always been so is not asked at each weighing. */
const NEARLY_SAME = 1.05;
const questions = { height: 'isHeightMeant', weight: 'isWeightMeant' } as const;

/**
 * Asks about a new height or weight that is unusual at the person's age, or a weight that is far from the last one: a digit
 * too many, swapped figures, a slider that was touched, or a parent's weight. Doses go by it. Of a baby who weighs less than before, a doctor should hear.
 */
export async function areMeasuresMeant(
  person: PhrPerson,
  measured: Pick<PhrPerson, MeasureName>,
  /** Asks about one that is usual, too. */
  isUnconfirmed = false,
): Promise<boolean> {
  for (const name of ['height', 'weight'] as const) {
    const value = Number(measured[name]);
    const isLoss = name === 'weight' && hasLostWeight(value, person);
    if (!value || !(isUnconfirmed || isLoss || isUnusual(name, value, person))) continue;
    const body = [
      shortName(personOf(person.phr_id)),
      name === 'weight' && recordedWeight(person),
      ageOfChild(person),
      isLoss && t('babyLosesWeight'),
    ]
      .filter(Boolean)
      .join('\n');
    if (!(await askWhether({ title: t(questions[name], value), body }))) return false;
  }
  return true;
}

function isUnusual(name: MeasureName, value: number, person: PhrPerson): boolean {
  const known = possibleMeasure(name, person);
  if (value === known) return false;
  const isFar = (other: unknown, limit: number) => {
    const share = value / Number(other);
    return Math.max(share, 1 / share) >= limit;
  };
  if (name === 'weight' && isFar(known, UNUSUAL_CHANGE)) return true;
  const usual = usualGrowth(person)?.[name];
  if (name === 'weight' && isUnderTwo(person) && value >= Number(usual) * TOO_HEAVY_FOR_BABY) return true;
  return isGrowing(person)
    ? isFar(usual, UNUSUAL_FOR_CHILD[name])
    : !isWithin(value, USUAL_FOR_ADULT[name]) && (known === undefined || isFar(known, NEARLY_SAME));
}

/** On the day of the last weighing it is a correction. */
function hasLostWeight(value: number, person: PhrPerson): boolean {
  const isBaby = yearsOf(person) === 0;
  const days = today().diff(dayOf(person.date_of_birth), 'day');
  const isRecent = today().diff(dayOf(weighedSince(person)), 'day') <= SAME_WEIGHT.days;
  const isLess = value < (possibleMeasure('weight', person) ?? 0) * (isRecent ? 1 - SAME_WEIGHT.share : 1);
  return isBaby && days >= DAYS_TO_REGAIN_WEIGHT && isLess && weighedOn(person) !== isoDay();
}

/** The old weight, with its day where that is known. */
export function recordedWeight(person: PhrPerson): string | undefined {
  const day = dayText(weighedOn(person));
  const weight = possibleMeasure('weight', person);
  return weight ? t('recordedWeight', `${weight} ${t('unit_kg')}${day && ` (${day})`}`) : undefined;
}
