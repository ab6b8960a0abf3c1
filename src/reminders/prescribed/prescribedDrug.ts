import {
  areComparable,
  isAlikeEachTime,
  plainAmount,
  prescribedQuantity,
  withUnit,
} from '#/core/medicine/course';
import { isInItsPart } from '#/core/medicine/doses';
import { scheduleOf } from '#/core/medicine/frequency';
import type { PrescribedDrug } from '#/core/records/consultations';
import type { DrugReminder, DrugReminderTime } from '#/core/records/reminders';
import { html2Plain } from '#/core/utils/html';
import { plainNumbers } from '#/core/utils/numbers';
import { substancesOf } from '../shared/sameMedicine';

/** "Paracetamol" of "Paracetamol 500 mg". */
const substanceOf = ({ fdaDrug }: PrescribedDrug): string =>
  html2Plain(fdaDrug?.generic_name)
    .toLowerCase()
    .replace(/\s\d.*/, '');

/** By what stands on the box, and what it contains: "Glucorid XR (Metformin)". */
export function prescribedName({ fdaDrug }: PrescribedDrug): string {
  const { trade_name: brand, generic_name: substance } = fdaDrug ?? {};
  return brand && substance ? `${brand} (${substance})` : brand || substance || '';
}

/** Two entries: of a dose that is lessened step by step, or of one that differs in the evening. */
export const isOfSame = (one: PrescribedDrug, other: PrescribedDrug): boolean =>
  prescribedName(one) === prescribedName(other);

/** Or a step in tablets of another strength, or another brand. */
export const isOfSubstance = (one: PrescribedDrug, other: PrescribedDrug): boolean =>
  isOfSame(one, other) || (substanceOf(one) !== '' && substanceOf(one) === substanceOf(other));

/** A spray for the nose takes the place of no inhaler, though both hold one substance. */
export function isTakenOtherwise(one: PrescribedDrug, other: PrescribedDrug): boolean {
  const [way, its] = [one, other].map((drug) => drug.route_of_administration?.toLowerCase());
  return Boolean(way && its && way !== its);
}

/** "1-2" and "1/2" are not 1. */
const countOf = (amount: string): number | string => {
  const [count = ''] = plainAmount(amount).split(' ');
  return Number(count) || count;
};

/** In "Bisovar 5", "Bisovar 5 mg (Bisoprolol)" and "Bisovar (Bisoprolol 5 mg)". Of two numbers, nobody knows which is meant. */
const STRENGTH = /^\D+ ([\d.]+) ?(?:mg|مجم|مل[غج]م?)?(?:\)| \(\D+\))?$/i;

/** Whether so many tablets, of the strength in their alarm's name, are surely not the milligrams that the doctor has said. */
function isOtherStrength(amount: string, { name, phr_id }: Partial<DrugReminder>, drug: PrescribedDrug) {
  // The number on their box may be that of one substance, or of all.
  if (substancesOf({ names: [prescribedName(drug)] }).length > 1) return false;
  const [count, strength, prescribed] = [
    /^([\d.]+) (?:tablet|capsule)s?$/i.exec(withUnit(plainAmount(amount), name, phr_id)),
    STRENGTH.exec(plainNumbers(name ?? '')),
    /^([\d.]+) mg$/i.exec(prescribedQuantity(drug)),
  ].map((found) => Number(found?.[1]));
  const ratio = (Number(count) * Number(strength)) / Number(prescribed);
  // "Omega 3" holds no 3 mg, and the 100 of a thyroid hormone are micrograms.
  return ratio > 0.01 && ratio < 100 && Math.abs(ratio - 1) > 0.01;
}

/**
 * Whether an alarm rings as often as the doctor has said, and for as much, where both can be compared. Other alarms may have some
 * of the day's `doses`.
 */
export function fits(
  { frequency, drugReminderTimes: own = [], name, phr_id }: DrugReminder,
  drug: PrescribedDrug,
  doses = own,
): boolean {
  // Some write so what they stop: "Ramivar", and in words that it ends.
  if (!drug.dosage && !drug.frequency) return false;
  const schedule = scheduleOf(drug.frequency);
  const isInPart = (dose: DrugReminderTime) => isInItsPart(drug.frequency, dose);
  const its = doses.filter(isInPart);
  // Some take that of the morning at noon. But what is for the morning alone is no dose of the evening.
  const count = its.length === 0 ? doses.length : own.every(isInPart) && its.length;
  const isAsOften = !schedule || (schedule.frequency === frequency && schedule.doses === count);
  const [prescribed, words] = [prescribedQuantity(drug), drug.special_instructions];
  const isAsMuch = (amount: string) => {
    // The doctor's words stand behind the amount, or alone. A new dose often has those of the old one.
    const [before = ''] = words ? amount.split(words) : [amount];
    const bare = before.replace(/[\s,،(]+$/, '');
    if (bare !== amount && (!bare || !prescribed)) return true;
    // With other words it is that of another prescription.
    if (!isAlikeEachTime(bare) || !prescribed) return !words && !prescribed;
    return areComparable(bare, prescribed)
      ? countOf(bare) === countOf(prescribed)
      : !isOtherStrength(bare, { name, phr_id }, drug);
  };
  return isAsOften && own.every(({ quantity }) => isAsMuch(quantity));
}
