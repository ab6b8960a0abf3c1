import { withoutVowelMarks } from '#/core/text/matchesTyped';
import { plainAlef } from '#/core/text/plainAlef';
import { dayOf } from '#/core/utils/days';
import { arabicNum } from '#/core/utils/numbers';
import type { Schedule } from './doses';
import { daysBetween, isForNeed, leastDaysBetween } from './frequency';

// An alarm rings by its fields alone. Some type into its amount when a medicine is taken: "6 tablets, Tuesday only", "5 ml 3 times
// a day", "3 drops for 7 days".
// What is read from that is a guess, enough to ask or to say more. It never keeps an alarm or a dose from anybody.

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
  /يوم(?! كل).{2,6}يوم(?!\p{L})|و ?يوم (?:لا|بدون|راح[ةه])(?!\p{L})|كل (?:يومين|[ثت]اني يوم)|(?:كل|every) 48 |\b(?:every (?:other|second|2nd) day|alternate days?|[eq]od)\b/iu;
/** "For a month" and "in the first week" are none. */
const WEEKLY_OR_MONTHLY =
  /(?:اسبوع|شهر)يا?(?!\p{L})|\/ ?(?:week|wk|month)|(?:كل |اول ال|في ال|بال)(?:اسبوع|شهر)(?!\p{L}| ال)|\b(?:(?:week|month)ly|(?<!(?:for|in|after|within) )(?:a|per|every|each|first of the) (?:week|month))\b/iu;

/** "Every 3 days", "every 72 hours", "twice a week": mostly no alarm can ring so. */
const OTHER_PACE =
  /(?:كل|every) (?:(\S+(?= ايام| days)|\d+(?= يوم))|ثالث يوم|third day|72 |\S+ (?:weeks|months|اسابيع|اشهر|شهور)|(?:اسبوع|شهر)ين)|(?:twice|times|مرت[اي]ن|مرات) (?:a |per |في |كل )?(?:week|(?:ب?ال)?اسبوع)/i;

const PIECES = '(?:\\d|نصف?|ربع|واحد|حب[ةهت]|قرص|كبسول|ثلاث|اربع)';
const AMOUNT = new RegExp(`\\d|(?<!\\p{L})${PIECES}|\\b(?:half|quarter|one|two|three|four)\\b`, 'iu');

/** "One day a tablet, one day half", "a tablet one day and half a tablet one day": there is a dose on each. */
const EACH_DAY = new RegExp(
  `(يوم|مر[ةه](?! واحد)) ${PIECES}.+\\1 (?:ال\\S+ )?${PIECES}|يوم و${PIECES}.+يوم|\\bone day\\b.+\\b(?:next|(?:an)?other)\\b`,
  'iu',
);

/** "Half a tablet, today only". What is taken "at the end of the day", or begins today, goes on tomorrow. */
const SINGLE_DAY =
  /(?<!\p{L}|(?:في|من|خلال|مدار|اول|اخر|بد\S*|نهاي[ةه]) )(?:اليوم(?! ال)|الليل[ةه]|النهارد[ةه]|بكر[ةها]|جرع[ةه] وا?حد[ةه] (?:بس|فقط)$)(?!\p{L})|(?<!(?:from|start\S*) )\b(?:today|tonight|tomorrow)\b/iu;

/** Of "4-6-5 units" and "1-0-1": three meals. */
const threeOf = (number: string): string =>
  ['-', '/', '\\+', '[،,]', ' و', ' '].map((by) => `${number}(?: ?${by} ?${number}){2}`).join('|');

/** "3 times a day", "every 8 hours", "x3", "morning and evening". */
const OFTEN = new RegExp(
  [
    'مرت[اي]ن|مرات|كل (?:وجب|اكل)|(?:قبل|بعد|مع) الوجبات',
    // "Drug 10/160/25 tablets" is a name.
    `(?:${threeOf('\\d+')}) ?(?:وحد|unit)|(?<![\\d.,/-])(?:${threeOf('[0-4]')})(?![\\d.,/-])`,
    '(?:(?<!ا)كل|every|\\bq) ?(?!24)(?:\\S+? ?)?(?:ساع|س(?!\\p{L})|h(?:(?:ou)?rs?)?\\b)',
    '(?:[×*]|(?<!\\p{L})x) ?[2-6](?![\\d.])|\\dx ?(?:/|daily|a day)|\\d ?/ ?day',
    '\\b(?:times|twice|thrice|[btq]id|bd|tds|(?:each|every) meal)\\b',
    '(?:صباح|صبح|فطور|فطار|ترويق|نهار|غدا|سحور|فجر|لريق).*(?<!\\p{L})[وفبعال]*(?:ظهر|عصر|مسا|عشا|عشي|ليل|نوم|غداء|(?<=ل)غدا)',
    // In Ramadan the breakfast is at sunset. "The back and the neck, at night" is no noon.
    '(?:صباح|صبح|نهار|سحور|فجر|لريق).*مغرب|سحور.*(?:فطور|فطار)',
    `(?:ظهر|عصر)\\S* و(?:${PIECES}\\S* )?(?:قبل )?\\S*(?:مسا|عشا|عشي|ليل|نوم)`,
    '(?:morning|breakfast|\\bam\\b).*(?:evening|night|dinner|bed|\\bpm\\b)',
  ].join('|'),
  'iu',
);

/** "For 7 days", "this week", "then two", "until Friday". "Every 7 days" and "for 5 minutes" are none. */
const COURSE = new RegExp(
  [
    '(?<!\\p{L})(?:ثم|حتى|لغاي[ةه]|وبعدين|(?<!كل )(?:اسبوع(?:ين)?|يومين)|(?<=حب[ةه] )شهر)(?!\\p{L})',
    '(?<!\\p{L})(?:ل?مد[ةه] (?:\\S+ )?|ل)(?:يوم|ايام|اسبوع|اسابيع|شهر|شهور|اشهر)',
    '(?<!(?:كل|بعد|every|after|in) )(?<![\\d\\p{L}])(?:\\d+|[اتثخسع]\\S+) (?:ايام|يوم|days|weeks|months)',
    '(?<!\\p{L})(?:هذا|هاد|هال?) ?(?:ال)?(?:اسبوع|شهر)(?!\\p{L})|(?:اسبوع|شهر) (?:هذا|د[هاي]|الحالي)(?!\\p{L})',
    'وال(?:اسبوع|شهر) (?:القادم|الجا[يى]|المقبل|ال[ثت]اني)|\\bthis (?:week|month)|(?:and|,) next (?:week|month)',
    '\\b(?:then|until|for (?:\\S+ )?(?:days?|weeks?|months?))\\b',
  ].join('|'),
  'iu',
);

/** The days from one dose to the next, where words tell them. */
function paceIn(words: string): number | undefined {
  const [isOther, days] = OTHER_PACE.exec(words) ?? [];
  if (isOther) return Number(days) || Number.POSITIVE_INFINITY;
  if (EACH_DAY.test(words)) return WEEKDAY.test(words) ? 1 : Number.POSITIVE_INFINITY;
  if (EVERY_OTHER_DAY.test(words)) return 2;
  const [said] = WEEKLY_OR_MONTHLY.exec(words) ?? [];
  return said ? (/شهر|month/i.test(said) ? 14 : 7) : undefined;
}

/** Whether words may tell an amount themselves. "30 minutes before food" does as well, which is enough to ask. */
export const mayTellAmount = (words?: string): boolean => AMOUNT.test(plain(words));

/** Whether an amount is another one on some weekday, or for that day alone. */
export const hasWeekday = (amount?: string): boolean => WEEKDAY.test(plain(amount));

/** Which weekday is named first, as `Date` counts them, or -1. */
export const weekdayIn = (words: string): number => WEEKDAYS.findIndex((day) => day.test(plain(words)));

/** Whether words beside an amount tell of its days. */
export function goesByDay(words = ''): boolean {
  const said = plain(words);
  return hasWeekday(said) || Boolean(paceIn(said));
}

/** Whether two amounts take turns: no evening tells which of them it is. "1, Thursday 0.5" does. */
export const takesTurns = (amount: string): boolean => EACH_DAY.test(plain(amount)) && !hasWeekday(amount);

/** Whether words beside an amount tell of other days, doses or an end than those of its alarm. "1, Thursday 0.5" is for all days. */
export function tellsOtherwise(
  amount: string,
  { doses, frequency, nextDay, lastDay }: Schedule<unknown>,
): boolean {
  const words = plain(amount);
  const pace = paceIn(words);
  if (SINGLE_DAY.test(words) || (pace && pace !== leastDaysBetween(frequency))) return true;
  if (!lastDay && COURSE.test(words)) return true;
  // Who has entered two hours knows that each dose needs its own. "Twice a month" is no "twice a day".
  if (doses.length === 1 && (pace ?? 1) === 1 && OFTEN.test(words) && !isForNeed(words)) return true;
  const hasOthers =
    /باقي|بقي[ةه]|\b(?:other|rest|else)\b/i.test(words) ||
    words.split(WEEKDAY).filter((part) => AMOUNT.test(part)).length > 1;
  const interval = daysBetween(frequency);
  if (hasOthers || !interval || !hasWeekday(words)) return false;
  if (interval < 7) return true;
  const itsDay = WEEKDAYS[dayOf(nextDay).day()] ?? WEEKDAY;
  return Boolean(nextDay) && words.split(itsDay).some(hasWeekday);
}
