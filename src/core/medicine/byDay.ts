import { withoutVowelMarks } from '#/core/text/matchesTyped';
import { plainAlef } from '#/core/text/plainAlef';
import { dayOf } from '#/core/utils/days';
import { arabicNum } from '#/core/utils/numbers';
import type { Schedule } from './doses';
import { daysBetween, leastDaysBetween } from './frequency';

// An alarm rings by its frequency alone, and says the same each time. On which days a medicine is taken, or how much on which
// day, stands in words beside the amount: "6 tablets, Tuesday only". What is read from them is a guess, enough to ask or to say
// more. It never keeps an alarm or a dose from anybody.

const plain = (words = ''): string => withoutVowelMarks(plainAlef(arabicNum(words)));

/** From Sunday on. "Avoid sun" names none, nor does "both together". */
const WEEKDAYS = [
  ['احد', '(?<!(?:avoid|direct|the|to) )sun(?! ?(?:expos|light|burn|screen))(?:days?)?'],
  ['ا?[ثت]نين(?! معا)', 'mon(?:days?)?'],
  ['(?:ثلاثاء?|تلات)', 'tues?(?:days?)?'],
  ['اربعاء?', 'wed(?:nesdays?)?'],
  ['خميس', 'thu(?:rs?)?(?:days?)?'],
  ['جمع[ةه]', 'fri(?:days?)?'],
  ['سبت', 'sat(?:urdays?)?'],
].map(([arabic, english]) => new RegExp(`(?:ال|لل|يوم |كل )${arabic}(?!\\p{L})|\\b${english}\\b`, 'iu'));

const WEEKDAY = new RegExp(WEEKDAYS.map(({ source }) => source).join('|'), 'iu');

const EVERY_OTHER_DAY =
  /يوم(?! كل).{2,6}يوم(?!\p{L})|كل (?:يومين|[ثت]اني يوم)|(?:كل|every) 48 |\b(?:every (?:other|second) day|alternate days?)\b/iu;
/** "For a month" and "in the first week" are none. */
const WEEKLY_OR_MONTHLY =
  /(?:اسبوع|شهر)يا|(?:كل |اول ال|في ال|بال)(?:اسبوع|شهر)(?!\p{L}| ال)|\b(?:(?:week|month)ly|(?<!(?:for|in|after|within) )(?:a|per|every|each|first of the) (?:week|month))\b/iu;

/** "Every 3 days", "every 72 hours", "twice a week": mostly no alarm can ring so. */
const OTHER_PACE =
  /(?:كل|every) (?:(\S+(?= ايام| days)|\d+(?= يوم))|ثالث يوم|third day|72 |\S+ (?:weeks|months|اسابيع|اشهر|شهور)|(?:اسبوع|شهر)ين)|(?:twice|times|مرت[اي]ن|مرات) (?:a |per |في |كل )?(?:week|(?:ب?ال)?اسبوع)/i;

/** The days from one dose to the next, where words tell them. */
function paceIn(words: string): number | undefined {
  const [isOther, days] = OTHER_PACE.exec(words) ?? [];
  if (isOther) return Number(days) || Number.POSITIVE_INFINITY;
  if (EVERY_OTHER_DAY.test(words)) return 2;
  const [said] = WEEKLY_OR_MONTHLY.exec(words) ?? [];
  return said ? (/شهر|month/i.test(said) ? 14 : 7) : undefined;
}

/** What a doctor writes where a course begins with more or with less: "two on the first day, then one". */
const STEPS =
  /ثم |بعد ?ها|اليوم الاول|اول يوم|تدريج|خف[ضف]|انقاص|تقليل|زياد[ةه]|(?<!\p{L})[تين](?:رفع|زاد|زيد|ضاف)(?!\p{L})|(?:حب|قرص|كبسول|جرع)\p{L}* بعد (?:اسبوع|شهر)|\b(?:then|first day|reduc|decreas|increas|rais|titrat|add (?:one|half|a|\d)|taper|halve|double)/iu;

/** "Reduce salt" and "if dizzy, reduce the dose" end no medicine. */
const LESSENED = new RegExp(
  [
    '(?<!\\p{L}|لا |not )(?:taper|',
    '(?:تخفي[ضف]|انقاص|تقليل|[تين]?(?:خف[ضف]|نقص|قلل)|(?:reduc|decreas|lower)\\p{L}*)',
    '(?: (?:الى|بمقدار|the|by|to|a))* (?:\\d|[اب]?ل?(?:جرع|حب[ةهت]|قرص|كبسول|نصف?(?!\\p{L})|ربع|تدريج)',
    '|dos|tablet|capsule|half|quarter|one|two|three|gradual|each|every))',
  ].join(''),
  'iu',
);
const CONDITION = /اذا|لو |\b(?:if|when)\b/i;

/** What else is done on a day: "see me on Sunday", "INR weekly". */
const NO_DOSE = /راجع|فحص|تحليل|قياس|وزن|\b(?:weigh|visit|review|check|test|inr|see)\b/i;

const AMOUNT =
  /\d|(?<!\p{L})(?:نصف?|ربع|واحد|حب[ةهت]|قرص|كبسول|ثلاث|اربع)|\b(?:half|quarter|one|two|three|four)\b/iu;

/** Whether an amount is another one on some weekday, or for that day alone. */
export const hasWeekday = (amount?: string): boolean => WEEKDAY.test(plain(amount));

/** Which weekday is named first, as `Date` counts them, or -1. */
export const weekdayIn = (words: string): number => WEEKDAYS.findIndex((day) => day.test(plain(words)));

/** Whether and how an amount changes in the course of time: what is lessened comes to an end, and what is raised may go on for life. */
export function changeIn(words?: string): 'lessened' | 'otherwise' | undefined {
  const said = plain(words);
  if (LESSENED.test(said) && !CONDITION.test(said)) return 'lessened';
  return STEPS.test(said) ? 'otherwise' : undefined;
}

/** "For 3 days" and "3 times" tell of no pieces. */
const NO_TIME =
  '(?!\\p{L}* ?(?:يوم(?!ي)|ايام|اسبوع|اسابيع|شهر|اشهر|مر[ةهات]|d(?:ays?)?(?!\\p{L})|week|month|time))';

/** Pieces, as they are counted in words. */
const COUNTS: Record<string, string | undefined> = {
  0.5: 'نصف? (?:حب|قرص)|\\bhalf (?:a )?tab',
  1: `(?:حب|كبسول)[ةه]|قرص(?!\\p{L})|\\bone\\b${NO_TIME}`,
  2: `(?:حبت|كبسولت|قرص)[اي]ن|\\btwo\\b${NO_TIME}`,
  3: `(?:(?<!\\p{L})ثلاث(?!ا)|\\bthree\\b)${NO_TIME}`,
  4: `(?:(?<!\\p{L})اربع(?!ا)|\\bfour\\b)${NO_TIME}`,
};

/** "4 tablets for 3 days, then 2" needs no "4 tablets" before it, which would be read on the fifth day too. "Then one" does. */
export function beginsWith(count: string, words: string): boolean {
  const [first = '', ...later] = plain(words).split(/ثم |بعد ?ها|[,،;]|\bthen\b/i);
  // "One hour before food" is no tablet.
  if (!Number(count) || /ساع|hour/i.test(first) || !AMOUNT.test(later.join())) return false;
  const its = [`(?<![\\d.])${Number(count)}(?![\\d.])${NO_TIME}`, COUNTS[Number(count)]];
  return new RegExp(its.filter(Boolean).join('|'), 'iu').test(first);
}

/** Whether words beside an amount tell of its days. */
export function goesByDay(words = ''): boolean {
  const said = plain(words);
  return Boolean(changeIn(said)) || (!NO_DOSE.test(said) && (hasWeekday(said) || Boolean(paceIn(said))));
}

/** Whether an alarm rings on other days than those which its amount names. "1, Thursday 0.5" is for all. */
export function isForOtherDays(amount: string, { frequency, nextDay }: Omit<Schedule<unknown>, 'doses'>) {
  if (changeIn(amount) || !goesByDay(amount)) return false;
  const words = plain(amount);
  const pace = paceIn(words);
  if (pace && pace !== leastDaysBetween(frequency)) return true;
  const hasOthers =
    /باقي|بقي[ةه]|\b(?:other|rest|else)\b/i.test(words) ||
    words.split(WEEKDAY).filter((part) => AMOUNT.test(part)).length > 1;
  const interval = daysBetween(frequency);
  if (hasOthers || !interval || !hasWeekday(words)) return false;
  if (interval < 7) return true;
  const itsDay = WEEKDAYS[dayOf(nextDay).day()] ?? WEEKDAY;
  return Boolean(nextDay) && words.split(itsDay).some(hasWeekday);
}
