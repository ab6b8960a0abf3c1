import { withoutVowelMarks } from '#/core/text/matchesTyped';
import { plainAlef } from '#/core/text/plainAlef';
import { dayOf } from '#/core/utils/days';
import type { Schedule } from './doses';
import { daysBetween, leastDaysBetween } from './frequency';

// An alarm rings by its frequency alone, and says the same each time. On which days a medicine is taken, or how much on which
// day, stands in words beside the amount: "6 tablets, Tuesday only". What is read from them is a guess, enough to ask or to say
// more. It never keeps an alarm or a dose from anybody.

const plain = (words = ''): string => withoutVowelMarks(plainAlef(words));

/** From Sunday on. "Avoid sun" names none, nor does "both together". */
const WEEKDAYS = [
  ['احد', '(?<!(?:avoid|direct|the|to) )sun(?! ?(?:expos|light|burn|screen))(?:days?)?'],
  ['ا?[ثت]نين(?! معا)', 'mon(?:days?)?'],
  ['(?:ثلاثاء?|تلات)', 'tue(?:s|sdays?)?'],
  ['اربعاء?', 'wed(?:nesdays?)?'],
  ['خميس', 'thu(?:rs?|rsdays?)?'],
  ['جمع[ةه]', 'fri(?:days?)?'],
  ['سبت', 'sat(?:urdays?)?'],
].map(([arabic, english]) => `(?:ال|لل|يوم |كل )${arabic}(?!\\p{L})|\\b${english}\\b`);

const WEEKDAY = new RegExp(WEEKDAYS.join('|'), 'iu');

/** By the days from one dose to the next. "For a month" and "in the first week" are none. */
const PACES: [number, RegExp][] = [
  [2, /يوم(?! كل).{2,6}يوم(?!\p{L})|كل يومين|\b(?:every (?:other|second) day|alternate days?)\b/iu],
  [
    7,
    /اسبوعيا|(?:كل |في ال|بال)اسبوع(?!\p{L}| ال)|\b(?:weekly|(?<!(?:for|in|after|within) )(?:a|per|every|each) week)\b/iu,
  ],
  [
    14,
    /شهريا|(?:كل |اول ال|في ال|بال)شهر(?!\p{L}| ال)|\b(?:monthly|(?<!(?:for|in|after|within) )(?:a|per|every|each|first of the) month)\b/iu,
  ],
];

/** What a doctor writes where a course begins with more or with less: "two on the first day, then one". */
const STEPS =
  /ثم |بعد ?ها|اليوم الاول|اول يوم|تدريج|خف[ضف]|انقاص|تقليل|زياد[ةه]|(?<!\p{L})[تين](?:رفع|زاد|زيد|ضاف)(?!\p{L})|(?:حب|قرص|كبسول|جرع)\p{L}* بعد (?:اسبوع|شهر)|\b(?:then|first day|reduc|decreas|increas|rais|titrat|add (?:one|half|a|\d)|taper|halve|double)/iu;

/** "Reduce salt" and "if dizzy, reduce the dose" end no medicine. */
const LESSENED = new RegExp(
  [
    '^(?!.*(?:اذا|لو |\\b(?:if|when)\\b)).*(?:',
    '(?<!\\p{L}|لا )(?:تخفي[ضف]|[تين]?خف[ضف]|انقاص|[تين]نقص|[تين]?قلل|تقليل) (?:الى |بمقدار )?[اب]?ل?(?:جرع|حب[ةهت]|قرص|كبسول|نصف?(?!\\p{L})|ربع|تدريج|\\p{Nd})',
    '|(?<!not )\\b(?:taper|(?:reduc|decreas|lower)\\p{L}*(?: (?:the|by|to|a))* (?:dos|tablet|capsule|half|quarter|one|two|three|gradual|each|every|\\p{Nd}))',
    ')',
  ].join(''),
  'isu',
);

/** What else is done on a day: "see me on Sunday", "INR weekly". */
const NO_DOSE = /راجع|فحص|تحليل|قياس|وزن|\b(?:weigh|visit|review|check|test|inr|see)\b/i;

const AMOUNT =
  /\p{Nd}|(?<!\p{L})(?:نصف?|ربع|واحد|حب[ةهت]|قرص|كبسول|ثلاث|اربع)|\b(?:half|quarter|one|two|three|four)\b/iu;

/** Whether an amount is another one on some weekday, or for that day alone. */
export const hasWeekday = (amount?: string): boolean => WEEKDAY.test(plain(amount));

/** Whether and how an amount changes in the course of time: what is lessened comes to an end, and what is raised may go on for life. */
export function changeIn(words?: string): 'lessened' | 'otherwise' | undefined {
  const said = plain(words);
  if (LESSENED.test(said)) return 'lessened';
  return STEPS.test(said) ? 'otherwise' : undefined;
}

/** Pieces, as they are counted in words. */
const COUNTS: Record<string, RegExp | undefined> = {
  1: /(?<![\p{Nd}.])[1١](?![\p{Nd}.])|واحد|(?:حب|كبسول)[ةه]|قرص(?!\p{L})|\bone\b/iu,
  2: /(?<![\p{Nd}.])[2٢](?![\p{Nd}.])|(?:حبت|كبسولت|قرص)[اي]ن|\btwo\b/iu,
  3: /(?<![\p{Nd}.])[3٣](?![\p{Nd}.])|(?<!\p{L})ثلاث(?!ا)|\bthree\b/iu,
  4: /(?<![\p{Nd}.])[4٤](?![\p{Nd}.])|(?<!\p{L})اربع(?!ا)|\bfour\b/iu,
};

/** "Two on the first day, then one" needs no "2 tablets" before it. "Then one" does. */
export function beginsWith(count: string, words: string): boolean {
  const [first = '', ...later] = plain(words).split(/ثم |[,،;]|\bthen\b/i);
  // "One hour before food" is no tablet.
  const isFirst =
    /^(?!.*(?:ساع|hour)).*(?:اليوم الاول|اول يوم|first day)/i.test(first) &&
    COUNTS[Number(count)]?.test(first);
  return Boolean(isFirst) && AMOUNT.test(later.join());
}

/** Whether words beside an amount tell of its days. */
export const goesByDay = (words = ''): boolean =>
  Boolean(changeIn(words)) ||
  (!NO_DOSE.test(plain(words)) && (hasWeekday(words) || PACES.some(([, pace]) => pace.test(plain(words)))));

/** Whether an alarm rings on other days than those which its amount names. "1, Thursday 0.5" is for all. */
export function isForOtherDays(amount: string, { frequency, nextDay }: Omit<Schedule<unknown>, 'doses'>) {
  if (changeIn(amount) || !goesByDay(amount)) return false;
  const words = plain(amount);
  const pace = PACES.find(([, said]) => said.test(words))?.[0];
  if (pace && pace !== leastDaysBetween(frequency)) return true;
  const hasOthers =
    /باقي|بقي[ةه]|\b(?:other|rest|else)\b/i.test(words) ||
    words.split(WEEKDAY).filter((part) => AMOUNT.test(part)).length > 1;
  const interval = daysBetween(frequency);
  if (hasOthers || !interval || !hasWeekday(words)) return false;
  const days = WEEKDAYS.flatMap((day, place) => (new RegExp(day, 'iu').test(words) ? place : []));
  return interval === 7
    ? Boolean(nextDay) && String(days) !== String(dayOf(nextDay).day())
    : days.length < WEEKDAYS.length;
}
