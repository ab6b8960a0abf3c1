import { hasEnded, withUnit } from '#/core/medicine/course';
import type { PhrRecord } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { isSameName, isSpeltAlike, mayBeSameName, soundsAlike } from '#/core/text/matchesTyped';
import { monthNames } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { plainNumbers } from '#/core/utils/numbers';

/** A medicine by its brand's id, and all that it is called. Of an alarm, with what is taken each time. */
export type Medicine = {
  id?: number | string | null;
  names: (string | null | undefined)[];
  amounts?: string[];
};

export const recordedMedicine = ({ drug_id, drug_name, drugCommercial: brand }: PhrRecord): Medicine => ({
  id: drug_id,
  names: [drug_name, brand?.name_ar, brand?.name_en],
});

export const remindedMedicine = ({
  drug_commercial_id,
  name,
  drugCommercial: brand,
  drugReminderTimes: doses,
  phr_id,
}: DrugReminder): Medicine => ({
  id: drug_commercial_id,
  names: [name, brand?.name_ar, brand?.name_en],
  amounts: doses?.map(({ quantity }) => withUnit(quantity, name, phr_id)),
});

/** Of one, of several and of two. */
const FEW = '(?:[ةه]|ات|ت[اي]ن)';
/** What is taken in one way, whichever word somebody uses for it. */
const KINDS = {
  tablet: `حب(?:وب|${FEW})|[اأ]قراص|قرص(?:[اي]ن)?|كبسول${FEW}?|tab(?:let)?s?|capsules?|pills?`,
  syrup: 'شراب|syrup',
  injection: `[اأإ]بر${FEW}?|حقن${FEW}?|قلم|[اأإ]نسو?لين|insulin|pens?|injections?|وحد${FEW}|units?`,
  drops: `نقاط|نقط${FEW}?|قطر${FEW}|drops?`,
  spray: 'بخ(?:اخ)?[ةه]?|inhaler|spray|puffs?',
  ointment: 'مرهم|ointment',
  cream: 'كريم|cream',
};
type Kind = keyof typeof KINDS;

const WORDS = `(?:دواء|علاج|${Object.values(KINDS).join('|')})`;
/** Arabic has the kind before or behind the name: "شراب أوجمنتين", "انسولين لانتوس". */
const KIND = new RegExp(`^(?:${WORDS} )+(?=\\p{L})|(?<=\\p{L}) ${WORDS}(?= ?[(\\p{Nd}]|$)`, 'giu');

const kindWords = Object.entries(KINDS).map(
  ([kind, words]) => [kind as Kind, new RegExp(`(?<!\\p{L})(?:ال)?(?:${words})(?!\\p{L})`, 'iu')] as const,
);
/** Of which kinds these names or amounts tell. */
const kindsIn = (texts: string[] = []): Kind[] =>
  kindWords.flatMap(([kind, words]) => (texts.some((text) => words.test(text)) ? kind : []));

/**
 * "Glucorid (Metformin) · Until 5 March 2026" is Glucorid, whatever stands behind it, and so is "Glucorid 850". But
 * "Insulin (Lantus)" is not "Insulin (Novorapid)", and "Glucorid 500" not "Glucorid 850".
 */
export const isSameMedicine = (one: Medicine, other: Medicine): boolean =>
  Boolean(one.id && other.id && isSameId(one.id, other.id)) || isNamedBy(one, other) || isNamedBy(other, one);

/** "جلوكوريد Glucorid 850" is one that is known by both names, since half of a name may be another medicine's. */
const isNamedBy = (one: Medicine, other: Medicine): boolean => {
  const names = namesOf(one).map(partsOf);
  const isKnown = (name: string) => {
    const parts = partsOf(name);
    return names.some((its) => isSamePart(parts, its));
  };
  return namesOf(other).some((name) => isKnown(name) || inEachScript(name).every(isKnown));
};

const inEachScript = (name: string): string[] =>
  [/[a-z]+/gi, /[\u0621-\u064A]+/g].map((script) => name.replace(script, '').replace(/ +/g, ' ').trim());

/** The g of a foreign name is another letter in each country: "غلوكوريد" is "جلوكوريد" in Egypt. */
const withOneG = (name: string): string => name.replace(/[جقكگ]/g, 'غ');
const isSameWord = (one: string, other: string): boolean => isSameName(withOneG(one), withOneG(other));

const isSamePart = (name: Parts, its: Parts): boolean =>
  isSameWord(name.brand, its.brand) &&
  (!name.kind || !its.kind || name.kind === its.kind) &&
  (!name.strength || !its.strength || name.strength === its.strength) &&
  (!name.detail || !its.detail || isSameWord(name.detail, its.detail));

/**
 * The day that a course names behind its medicine, in either language: "Amoxil · Until 5 March 2026". Of a prescription it
 * is that of the doctor's word, behind its duration.
 */
export function dayIn(name?: string | null): string | undefined {
  const [, day = '', month = '', year] = /(\d+) (\p{L}+) (\d{4})\D*$/u.exec(name ?? '') ?? [];
  const place = Math.max(...Object.values(monthNames).map((names) => names.indexOf(month)));
  return place < 0 ? undefined : [year, place + 1, day].map((part) => `${part}`.padStart(2, '0')).join('-');
}

/** The last day of a course. Nobody knows that of a prescription. */
export const lastDayIn = (name?: string | null): string | undefined =>
  name?.split(' · ').length === 2 ? dayIn(name) : undefined;

export const isPastCourse = (name?: string | null): boolean => hasEnded(lastDayIn(name));

type Parts = ReturnType<typeof partsOf>;

/** "Glucorid 850 mg (Metformin)", or "Glucorid (Metformin 850 mg)". The unit may be left out. */
export function partsOf(name: string) {
  let kind: Kind | undefined;
  const bare = name.replace(KIND, (words) => {
    kind ??= kindsIn([words])[0];
    return '';
  });
  const [, brand = bare, ofBrand, details] =
    /^(.+?)(?: ([\d./]+)[^(]*?)?(?: \((.+)\))?$/.exec(plainNumbers(bare)) ?? [];
  // A box of 1000 may hold 875 of its first substance.
  const [, detail = details, ofSubstance] = /^(.+?) ([\d./]+)/.exec(details ?? '') ?? [];
  return { kind, brand, strength: ofBrand ?? ofSubstance, detail };
}

/** Some say "الإنسولين", and the "ألدوميت" that has its "ال" from abroad loses it in both names. */
const namesOf = ({ names }: Medicine) =>
  names.flatMap(
    (name) => name?.replace(/^[\u200E\u200F]| ·.*/g, '').replace(/(^| )[اأإ]ل(?=\p{L}{3})/gu, '$1') || [],
  );

/**
 * Whether both may be of one kind. Many call all that they take by its illness: "حبوب السكر", "ابرة السكر". Where only one name
 * tells its kind, the amount tells that of the other.
 */
export function isOfOneKind(one: Medicine, other: Medicine): boolean {
  const [kinds, others] = [kindsIn(namesOf(one)), kindsIn(namesOf(other))];
  const isOneOf = (some: string[], known: string[]) =>
    some.length === 0 || known.length === 0 || some.some((kind) => known.includes(kind));
  if (kinds.length === 0) return isOneOf(kindsIn(one.amounts), others);
  return isOneOf(kinds, others.length > 0 ? others : kindsIn(other.amounts));
}

/**
 * Whether one is the other in another strength or spelling: "Depakine 200", "Depakin", "Depakin (Valproate)". "Insulin Lantus"
 * is no "Insulin". A dose of one is taken for one of the other, so that it is not enough that they sound alike.
 */
export function isOfOneName(one: Medicine, other: Medicine, isName = isSpeltAlike): boolean {
  const known = namesOf(other).map(partsOf);
  // Some write the strength in the place of the substance.
  const isStrength = (detail = '') => !/^\D/.test(detail);
  const isNamedAlike = ({ brand, detail }: Parts) =>
    known.some(
      (its) =>
        isName(brand, its.brand) &&
        (isStrength(detail) || isStrength(its.detail) || isName(`${detail}`, `${its.detail}`)),
    );
  const isOne = namesOf(one).map(partsOf).some(isNamedAlike) || isSameMedicine(one, other);
  return isOne && isOfOneKind(one, other);
}

/** Behind the name of a substance, and behind a strength: "Diclofenac sodium 25 mg/ml". Different medicines have them in common. */
const SALT =
  / (?:sodium|potassium|calcium|magnesium|hydrochloride|hcl|bes[yi]late|mesylate|(?:fumar|tartr|succin|male|(?:bi)?sul(?:f|ph)|phosph|acet)ate)$/i;
const MEASURE = /^(?:m?l|dose|puff|actuation|h(?:our)?|مل|جرع[ةه]|بخ[ةه])$/i;

/** "Valsamed (Amlodipine + Valsartan 5/160 mg)" holds two, and "Paracetamol 500" is one itself. */
export const substancesOf = (medicine: Medicine): string[] =>
  namesOf(medicine)
    .flatMap((name) => (/\((.+)\)/.exec(name)?.[1] ?? name).split(/[+/]/))
    .map((part) => partsOf(part.trim()).brand.replace(SALT, ''))
    .filter((part) => /^\p{L}/u.test(part) && !MEASURE.test(part));

export const shareSubstance = (one: Medicine, other: Medicine): boolean =>
  substancesOf(one).some((name) => substancesOf(other).some((its) => isSpeltAlike(name, its)));

/** What an allergy is to: many write "allergy to Penicillin". */
export const allergenOf = (allergy: string): string =>
  allergy.replace(/حساسي[ةه] (?:من )?|allergy to | allergy$/gi, '');

/** Whoever is allergic to one is to all. Few of their boxes say "penicillin", and "انسلين" is insulin. */
const PENICILLIN = /cil+in|amoxi|augmentin|(?:بن|كس|مب|را)[يا]*س[يا]*ل+ي?ن|[اأ]موكس|[جغق]م[اي]?نتين/i;
const isPenicillin = ({ names }: Medicine): boolean => names.some((name) => PENICILLIN.test(name ?? ''));

/** Whether an allergy that was written down names a medicine, or a substance in it. */
export function isAllergyTo(allergy: string, medicine: Medicine): boolean {
  const allergen = { names: [allergenOf(allergy)] };
  return (
    isOfOneName(allergen, medicine) ||
    shareSubstance(allergen, medicine) ||
    (isPenicillin(allergen) && isPenicillin(medicine))
  );
}

const withoutStrength = (medicine: Medicine): string[] =>
  namesOf(medicine)
    .map((name) => name.replace(/[()]/g, ''))
    .flatMap((name) => [name, name.replace(KIND, '')])
    .map((name) => withOneG(name).replace(/ \p{Nd}.*/u, ''));

/** The same, or one that sounds so, or in another form: "Depakine syrup". Only a question can tell. */
export const isAlike = (one: Medicine, other: Medicine, isName = soundsAlike): boolean =>
  isOfOneName(one, other, isName) ||
  withoutStrength(one).some((name) =>
    withoutStrength(other).some((its) => mayBeSameName(name, its) || isName(name, its)),
  );
