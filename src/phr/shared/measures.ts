import type { PhrId, PhrPerson } from '#/core/records/health';
import { Constants } from '#/core/settings/constants';
import { DAYS_WEIGHT_HOLDS_IN_PREGNANCY, WEIGHT_HOLDS } from '#/core/settings/medicalFigures';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { typedNumber } from '#/core/utils/numbers';
import { readJson } from '#/core/utils/storedValue';
import { storage } from '#/platform/storage/fastStore';
import { isPregnant, lastBirthOf, mayBeBreastfed } from '#/pregnancy/shared/isPregnant';
import { type Aged, ageOfChild, isGrowing, yearsOf } from './age';

/** A height is in centimetres, a weight in kilograms. */
export type MeasureName = 'height' | 'weight';
export type Range = { least: number; most: number };

/** Room for "102.5". */
export const LONGEST_MEASURE = 5;

/** Beyond these nobody of the age is: a slipped decimal point, or the wrong person. By the first age in years. */
const possible = [
  { from: 16, height: [0, 270], weight: [10, 600] },
  { from: 10, height: [0, 270], weight: [0, 600] },
  { from: 3, height: [0, 200], weight: [0, 160] },
  { from: 1, height: [0, 130], weight: [0, 60] },
  // Who is born early is smaller than the record takes of others.
  { from: 0, height: [25, 100], weight: [0.4, 30] },
] as const;

const general = (name: MeasureName): Range =>
  name === 'height'
    ? { least: Constants.MIN_HEIGHT, most: Constants.MAX_HEIGHT }
    : { least: Constants.MIN_WEIGHT, most: Constants.MAX_WEIGHT };

/** What a measure may be at the person's age, both ends included, within what the record takes. */
export function measureRange(name: MeasureName, person: Aged): Range {
  const taken = general(name);
  const years = yearsOf(person);
  const ofAge = years === undefined ? undefined : possible.find(({ from }) => years >= from)?.[name];
  if (!ofAge) return taken;
  return { least: Math.max(years ? taken.least : 0, ofAge[0]), most: Math.min(taken.most, ofAge[1]) };
}

/** The range as a questionnaire's question has it. */
export function measureQuestion(name: MeasureName, person: Aged) {
  const { least, most } = measureRange(name, person);
  return { range_from: least, range_to: most };
}

export const isWithin = (value: number, { least, most }: Range): boolean => value >= least && value <= most;

/** A recorded measure, unless nobody of the person's age has it. */
export function possibleMeasure(name: MeasureName, person: PhrPerson = {}): number | undefined {
  const value = Number(person[name]);
  return isWithin(value, measureRange(name, person)) ? value : undefined;
}

/** A stored measure as it is shown: 170 of "170.0". */
export function measureText(value: PhrPerson['height']): string {
  const number = Number.parseFloat(String(value ?? ''));
  return Number.isNaN(number) ? '' : String(number);
}

/** The sentence that says what is wrong with a typed measure, or nothing. */
export function measureProblem(name: MeasureName, typed: string, person: Aged): string | undefined {
  const text = typedNumber(typed);
  // A unit behind the number would be sent with it.
  const isNumber = /^\d+(\.\d+)?$/.test(text);
  const range = measureRange(name, person);
  if (isNumber && isWithin(Number(text), range)) return undefined;
  const isOfAge = range.least < general(name).least || (isNumber && isWithin(Number(text), general(name)));
  return isOfAge ? sayRange(range, person) : t(`${name}_field_validation_error`);
}

export const sayRange = ({ least, most }: Record<keyof Range, number | string>, person: Aged): string =>
  [t('numberBetween', least, most), ageOfChild(person)].filter(Boolean).join('. ');

/** A weight whose day nobody knows has only that on which this phone found it in the record. */
export type Weight = { weight: number; day?: string; foundOn?: string };
type Noted = Weight & { told?: Weight; isWithheld?: boolean };

const noteOf = (phrId?: PhrId) => readJson<Noted>(storage.getString(`weighed_${phrId}`));

/** The record gives no day for a weight. This phone knows when one was entered on it, and what was told before a reading. */
export const noteWeight = (phrId: PhrId | undefined, weight: Noted): void =>
  storage.set(`weighed_${phrId}`, JSON.stringify(weight));

/** What this phone knows of the recorded weight. */
export function notedWeight({ phr_id, weight }: PhrPerson): Noted | undefined {
  const noted = noteOf(phr_id);
  return noted?.weight === Number(weight) ? noted : undefined;
}

/** For an old weight that leaves the record while a doctor reads it: he sees no day beside it, and doses go by it. */
export function withholdWeight(person: PhrPerson): void {
  const found = { weight: Number(person.weight), foundOn: isoDay() };
  if (found.weight) noteWeight(person.phr_id, { ...(notedWeight(person) ?? found), isWithheld: true });
}

export function withheldWeight(phrId?: PhrId): Noted | undefined {
  const noted = noteOf(phrId);
  return noted?.isWithheld ? { ...noted, isWithheld: undefined } : undefined;
}

/** The day of the recorded weight, where it is known. */
export const weighedOn = (person: PhrPerson): string | undefined => notedWeight(person)?.day;

/** The weight as this phone has last read it in the record, and since when it stands there at the earliest. */
type Seen = { weight: number; on: string; since?: string };

/** Another phone may have weighed them: a weight that this one hasn't read before is no older than its last reading. */
function changedAfter({ phr_id, weight }: PhrPerson): string | undefined {
  const seen = Number(weight) ? readJson<Seen>(storage.getString(`weighed_seen_${phr_id}`)) : undefined;
  return seen?.weight === Number(weight) ? seen.since : seen?.on;
}

/** The day of the recorded weight, or the first on which it can have been taken. */
export function weighedSince(person: PhrPerson): string | undefined {
  const noted = notedWeight(person);
  return noted ? noted.day : changedAfter(person);
}

/** For each person of a member who was read. A gap in the record is no weighing. */
export function seeWeight(person: PhrPerson): void {
  const weight = Number(person.weight);
  if (!weight) return;
  const seen: Seen = { weight, on: isoDay(), since: changedAfter(person) };
  storage.set(`weighed_seen_${person.phr_id}`, JSON.stringify(seen));
}

/**
 * Doses go by a child's weight, and a pregnant woman's tells how she is. One of which nobody knows the day may be years old.
 */
export function isWeightOld(person: PhrPerson): boolean {
  const day = weighedSince(person);
  const isChild = isGrowing(person);
  if (!isChild && !isPregnant(person)) {
    const birth = lastBirthOf(person);
    return birth !== undefined && (day ? day < birth : mayBeBreastfed(birth));
  }
  const life = today().diff(dayOf(person.date_of_birth), 'day');
  const holds = isChild ? life * WEIGHT_HOLDS : DAYS_WEIGHT_HOLDS_IN_PREGNANCY;
  return !day || today().diff(dayOf(day), 'day') > holds;
}
