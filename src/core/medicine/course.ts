import dayjs from 'dayjs';

import { type Consultation, type PrescribedDrug, recommendedAt } from '#/core/records/consultations';
import type { PhrId } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { personOf } from '#/core/session/family';
import { DAYS_OF_A_BOX, YEARS_TO_TABLETS } from '#/core/settings/medicalFigures';
import { asWritten, hasArabic } from '#/core/text/asWritten';
import { counted, type Noun } from '#/core/text/counted';
import { daysText } from '#/core/text/daysText';
import { doseText } from '#/core/text/doseText';
import { finderOf } from '#/core/text/matchesTyped';
import { t, textFor } from '#/core/text/translate';
import { visibleText } from '#/core/text/visibleText';
import { convertTo12, formatDate, isoDay, weekdayName } from '#/core/utils/dates';
import { dayOf, today } from '#/core/utils/days';
import { localMoment } from '#/core/utils/moments';
import { plainNumbers } from '#/core/utils/numbers';
import { isRTL } from '#/platform/language';
import { weekdayIn } from './byDay';
import { byHour, dosesOf, type Schedule } from './doses';
import { frequencyText, wordKey } from './frequency';

/** How a medicine is taken, whoever has said so. Only a doctor leaves the unit of a quantity out: "10 ml". */
export type Course = Schedule<{ time?: string; quantity: string }> & {
  food?: string;
  /** How many days it lasts. */
  duration?: number;
  /** Nobody knows when a prescribed medicine was fetched, and so when its course ends. */
  prescribedAt?: number;
  route?: string;
  instructions?: string;
};

export const courseOfReminder = (reminder: Partial<DrugReminder>) => ({
  doses: byHour(reminder.drugReminderTimes).map((dose) => ({
    ...dose,
    quantity: withUnit(dose.quantity, reminder.name, reminder.phr_id),
  })),
  frequency: reminder.frequency,
  nextDay: reminder.next_reminder,
  formerDay: reminder.former_reminder,
  lastDay: reminder.end_date,
  ...reminder.advice,
});

export function courseOfPrescription(drug: PrescribedDrug, consultation: Partial<Consultation>): Course {
  const at = recommendedAt(consultation);
  return {
    doses: [{ quantity: prescribedQuantity(drug) }],
    frequency: drug.frequency ?? undefined,
    food: drug.relation_with_food,
    // "All at once" is for one day, where no others are named.
    duration: Number(drug.duration) || (wordKey(drug.frequency) === 'all_at_once' ? 1 : undefined),
    prescribedAt: at && localMoment(at).valueOf(),
    route: drug.route_of_administration?.toLowerCase(),
    instructions: drug.special_instructions ?? undefined,
  };
}

/**
 * "1/2" would be read as one or two, "1 1/2 tablets" as one, and among Arabic letters "1/2-1" as anything. Many write "1½", "0,5"
 * and "1 - 2" as well. "1-1/2" may be one and a half, and stays.
 */
export const plainAmount = (amount: string): string =>
  plainNumbers(amount.replace(/[¼½¾]/g, (part) => ` ${part.normalize('NFKC').replace('⁄', '/')}`))
    .replace(/(?<=\d) *[-–] *(?=\d)/, '-')
    .replace(
      /(?:^(?:(\d+) +)?|(?<=-)(\d+) +)([13])\/([24])(?= |$|-)/g,
      (_, first = 0, last = 0, part, of) => `${+first + +last + part / of}`,
    );

/** As a reminder keeps it: "10 ml". */
export const prescribedQuantity = ({ dosage, unit_of_dose }: PrescribedDrug): string =>
  dosage ? [plainAmount(String(dosage)), unit_of_dose].filter(Boolean).join(' ') : '';

const MEASURED =
  /نقط|قطر|شراب|معلق|محلول|[اأإ]نسو?لين|بخاخ|[اأإ]بر[ةه]|^[اأإ]بر |حقن|تحام[يى]ل|لبوس|مرهم|كريم|لصق|drops|syrup|suspension|solution|insulin|inhaler|spray|inject|\bpen\b|suppositor|ointment|cream|patch/i;

/** Insulins and weekly injections, by what stands on their pens: their units are no tablets. */
const isOfPen = finderOf(
  [
    'لانتوس، ميكستارد، نوفورابيد، نوفا رابيد، نوفوميكس، هيومالوج، هيومولين، هيومالين، هيوميلين، أبيدرا، تريسيبا، توجيو، توجو',
    'ليفيمير، أكترابيد، إنسولاتارد، بازاجلار، ريزوديج، أوزمبيك، فيكتوزا، ساكسيندا، مونجارو، مانجارو، تروليسيتي',
    'Lantus, Mixtard, Novorapid, Nova rapid, Novomix, Humalog, Humulin, Humilin, Apidra, Tresiba, Toujeo, Toujo, Levemir',
    'Actrapid, Insulatard, Basaglar, Ryzodeg, Ozempic, Victoza, Saxenda, Mounjaro, Trulicity',
  ].flatMap((names) => names.split(/[،,] /)),
);

const isTooYoungForTablets = (phrId?: PhrId): boolean =>
  dayOf(personOf(phrId)?.date_of_birth).add(YEARS_TO_TABLETS, 'year').isAfter(today());

/** Of a syrup, or for a small child, 2.5 may be millilitres or spoons. Nobody swallows a suppository that is called a tablet. */
export const needsUnit = (name?: string | null, phrId?: PhrId): boolean =>
  MEASURED.test(name ?? '') || isOfPen(name ?? '') || isTooYoungForTablets(phrId);

/** The form of a reminder offers tablets, and keeps their bare number. Earlier versions kept one of drops, too. */
export const withUnit = (quantity: string, name?: string | null, phrId?: PhrId): string =>
  Number(quantity) && !needsUnit(name, phrId) ? `${quantity} tablets` : quantity;

export const hasEnded = (lastDay?: string | null): boolean =>
  Boolean(lastDay) && isoDay(lastDay) < isoDay(today());

/** Of a medicine for life, a prescription names no days, or those of a box. */
export const mayBeForLife = ({ duration }: Pick<Course, 'duration'>): boolean =>
  !duration || duration >= DAYS_OF_A_BOX;

/**
 * Whether nothing of a medicine is taken any more, by all entries that its prescription has of it: they may follow each other. It
 * may have been fetched on the last day of its course, and is taken for as long then.
 */
export function isSurelyOver(courses: Course[]): boolean {
  const days = courses.reduce((sum, { duration = 0 }) => sum + duration, 0);
  const end = dayOf(courses[0]?.prescribedAt).add(2 * days, 'day');
  return !courses.some(mayBeForLife) && hasEnded(isoDay(end));
}

/** The amount of an alarm with what the doctor has written of it: "2 puffs (then when needed)". */
export const asDoctorWrote = (amount: string, words?: string): string =>
  amount && words ? `${withUnit(amount)} (${words})` : amount || words || '';

const BEFORE_WORDS = /^([^(]+) \((.+)\)$/s;

/** "10 ml", "1 1/2 tablets". Others say for themselves when they are taken: "1, Thursday 0.5". */
export const isAlikeEachTime = (amount: string): boolean => /^\S*\d\S*( \d+\/\d+)?( \S+)?$/.test(amount);

const sayAmount = (amount = ''): string =>
  isAlikeEachTime(amount) ? t('doseQuantity', amountText(amount)) : amountText(amount);

/** A course in words. Each part is empty where nothing is known of it. */
export function sayCourse(course: Course) {
  const { doses, food, lastDay, duration, prescribedAt, route, instructions } = course;
  return {
    doses: doses.map(({ time, quantity }) => ({
      time: time ? convertTo12(time, true) : '',
      text: inOrder([
        // Of one dose, so that two tablets once a week are not taken for "twice weekly".
        // Beside a doctor's words, nobody knows whether it is the same each time.
        instructions ? amountText(quantity) : sayAmount(quantity),
        daysOf(course),
        food ?? '',
      ]),
    })),
    end: doseText(
      duration !== undefined && `${t('duration')}: ${daysText(duration)}`,
      Boolean(duration && prescribedAt) && t('prescribedOn', formatDate(prescribedAt, 'D MMMM YYYY')),
      lastDay && t(hasEnded(lastDay) ? 'courseEnded' : 'courseUntil', formatDate(lastDay, 'D MMMM YYYY')),
    ),
    route: route ? `${t('how_to_use')}: ${t(route)}` : '',
    instructions: instructions ? asWritten(`(${instructions})`) : '',
  };
}

/** Its doses, each in a line with its hour. */
export const dosesText = (course: Course): string =>
  sayCourse(course)
    .doses.map(({ time, text }) => doseText(time, text))
    .join('\n');

/** All that a doctor has said of it: a dose without its duration is taken for good. */
export function courseText(course: Course): string {
  const { end, route, instructions } = sayCourse(course);
  const on =
    Boolean(course.prescribedAt) && t('prescribedOn', formatDate(course.prescribedAt, 'D MMMM YYYY'));
  // Without a word on it, a tablet is swallowed.
  return doseText(dosesText(course), end || on, course.route !== 'oral' && route, instructions);
}

/** The doses of all alarms of a medicine, as they are kept in the health record. A weekday holds there, a next day doesn't. */
export const dosesNote = (alarms: DrugReminder[]): string =>
  visibleText(
    alarms
      .map(courseOfReminder)
      .map((one) => dosesText(one.frequency === 'weekly' ? one : { ...one, nextDay: undefined }))
      .join('\n'),
  );

/** The units that are counted, by how doctors write them for several. Others stand as they are beside any number. */
const nouns: Record<string, Noun | undefined> = {
  tablets: 'tabletsCounted',
  capsules: 'capsulesCounted',
  puffs: 'puffsCounted',
  drops: 'dropsCounted',
  injections: 'injectionsCounted',
  sachets: 'sachetsCounted',
  suppository: 'suppositoriesCounted',
  suppositories: 'suppositoriesCounted',
  ampoules: 'ampoulesCounted',
  patch: 'patchesCounted',
  patches: 'patchesCounted',
  ius: 'unitsCounted',
  units: 'unitsCounted',
};

/** "22 IU" has been read as 2210. Those of insulin are typed, in either language. */
const nounOf = (unit: string): Noun | undefined => {
  const known = unit.toLowerCase().replace(/^وحد(ة|ه|ات)$/, 'units');
  return nouns[known] ?? nouns[`${known}s`];
};

/** A number without a unit counts pieces, whatever they are. Patients type theirs in Arabic: "10 مل". */
const measureOf = ([, unit = '']: string[]): string => {
  const noun = nounOf(unit);
  return !unit || (noun && noun !== 'unitsCounted') ? '' : amountText(`1 ${unit}`);
};

/** Without the doctor's words behind it. */
const bareAmount = (quantity: string): string => plainAmount(BEFORE_WORDS.exec(quantity)?.[1] ?? quantity);

/** The 250 mg that a doctor prescribes may be the 5 ml of a syrup. Behind an amount may stand how it changes. */
export const areComparable = (one: string, other: string): boolean =>
  measureOf(bareAmount(one).split(/[،,]? /)) === measureOf(bareAmount(other).split(/[،,]? /));

/** "1, Thursday 0.5", as the form suggests it. */
const BY_WEEKDAY = /^(.+?)[,،] و?(\p{L}+) (\S*\d.*)$/u;

/** "10 ml", with the unit in the app's language. What has no number stays as it was typed: "by reading". */
export function amountText(quantity: string): string {
  const [, bare, words] = BEFORE_WORDS.exec(quantity) ?? [];
  if (bare && words) return `${amountText(bare)} (\u2068${words}\u2069)`;
  const [, usual = '', name = '', other = ''] = BY_WEEKDAY.exec(quantity) ?? [];
  const weekday = weekdayIn(name);
  if (weekday !== -1) {
    const day = weekdayName(today().day(weekday));
    return `${amountText(usual)}${isRTL() ? '، و' : ', '}${day} ${amountText(other)}`;
  }
  const [, amount = quantity, unit = ''] = /^(\S*\d\S*) (.+)$/.exec(quantity) ?? [];
  const noun = nounOf(unit);
  return noun ? counted(noun, amount) : `${amount} ${textFor(unit.toLowerCase(), unit)}`.trim();
}

/** A medicine that is not for every day names its next one. */
export function daysOf(course: Course): string {
  const { frequency, nextDay } = course;
  const often = frequencyText(frequency);
  const now = dayjs();
  // The only dose of a day has rung once the servers name a later one, though its hour was moved since.
  const hasRung = course.doses.length === 1 && nextDay && isoDay(nextDay) > isoDay(now);
  const next = nextDay && frequency !== 'daily' && dosesOf(course, hasRung ? now.endOf('day') : now)[0];
  if (!next) return often;
  if (frequency === 'weekly') return t('weeklyOn', often, weekdayName(next.at));
  return t('nextDoseOn', often, formatDate(next.at, 'D MMMM'));
}

const NUMBERS = /[\d.]+(?:-| (?=\d+\/))[\d./]+/g;
const LATIN = /[a-z]/i;

/**
 * Among Arabic letters "1-2" turns into "2-1" and "1 1/2" into "1/2 1", and a number joins whichever Latin word is next
 * to it. In an English sentence a unit that was written in Arabic turns nothing but itself.
 */
function inOrder(parts: string[]): string {
  const plain = doseText(...parts);
  if (!plain || (!isRTL() && !hasArabic(plain))) return plain;
  const isArabic = (text: string) => hasArabic(text) && (isRTL() || !LATIN.test(text));
  const apart = (text: string) => text && `${isArabic(text) ? '\u2067' : '\u2066'}${text}\u2069`;
  const mark = isRTL() ? '\u200F' : '\u200E';
  return mark + doseText(...parts.map((part) => apart(part.replace(NUMBERS, apart)))) + mark;
}
