import { withoutVowelMarks } from '#/core/text/matchesTyped';
import { plainAlef } from '#/core/text/plainAlef';
import type { TextKey } from '#/core/text/translate';
import { dayOf } from '#/core/utils/days';
import { arabicNum } from '#/core/utils/numbers';
import type { Schedule } from './doses';
import { daysBetween, isForNeed, leastDaysBetween } from './frequency';

// An alarm rings by its frequency and its hours alone. Some type into its amount on which days a medicine is taken, or how often
// a day: "6 tablets, Tuesday only", "5 ml 3 times a day".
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
  /يوم(?! كل).{2,6}يوم(?!\p{L})|و ?يوم (?:لا|بدون|راح[ةه])(?!\p{L})|كل (?:يومين|[ثت]اني يوم)|(?:كل|every) 48 |\b(?:every (?:other|second) day|alternate days?)\b/iu;
/** "For a month" and "in the first week" are none. */
const WEEKLY_OR_MONTHLY =
  /(?:اسبوع|شهر)يا|(?:كل |اول ال|في ال|بال)(?:اسبوع|شهر)(?!\p{L}| ال)|\b(?:(?:week|month)ly|(?<!(?:for|in|after|within) )(?:a|per|every|each|first of the) (?:week|month))\b/iu;

/** "Every 3 days", "every 72 hours", "twice a week": mostly no alarm can ring so. */
const OTHER_PACE =
  /(?:كل|every) (?:(\S+(?= ايام| days)|\d+(?= يوم))|ثالث يوم|third day|72 |\S+ (?:weeks|months|اسابيع|اشهر|شهور)|(?:اسبوع|شهر)ين)|(?:twice|times|مرت[اي]ن|مرات) (?:a |per |في |كل )?(?:week|(?:ب?ال)?اسبوع)/i;

const PIECES = '(?:\\d|نصف?|ربع|واحد|حب[ةهت]|قرص|كبسول|ثلاث|اربع)';
const AMOUNT = new RegExp(`\\d|(?<!\\p{L})${PIECES}|\\b(?:half|quarter|one|two|three|four)\\b`, 'iu');

/** "One day a tablet, one day half", "a tablet one day and half a tablet one day": there is a dose on each. */
const EACH_DAY = new RegExp(`يوم ${PIECES}.+يوم (?:ال\\S+ )?${PIECES}|يوم و${PIECES}.+يوم`, 'u');

/** "Half a tablet, today only". What is taken "at the end of the day", or begins today, goes on tomorrow. */
const SINGLE_DAY =
  /(?<!\p{L}|(?:في|من|خلال|مدار|اول|اخر|بد\S*|نهاي[ةه]) )(?:اليوم(?! ال)|الليل[ةه]|النهارد[ةه]|بكر[ةها])(?!\p{L})|(?<!(?:from|start\S*) )\b(?:today|tonight|tomorrow)\b/iu;

const IN_DIGITS: [RegExp, string][] = [
  [/مرت[اي]ن|\b(?:twice|two times|bid)\b/giu, '2 times'],
  [/\b(?:thrice|tid|tds)\b/gi, '3 times'],
  [/ساعتين/g, '2 ساعة'],
  [/(?<!\p{L})[ثت]لا[ثت][ةه]?(?!\p{L})|\bthree\b/giu, '3'],
  [/(?<!\p{L})اربع[ةه]?(?!\p{L})|\bfour\b/giu, '4'],
  [/(?<!\p{L})خمس[ةه]?(?!\p{L})|\bfive\b/giu, '5'],
  [/(?<!\p{L})ست[ةه]?(?!\p{L})|\bsix\b/giu, '6'],
  [/(?<!\p{L})[ثت]ما?ني?[ةه]?(?!\p{L})|\beight\b/giu, '8'],
  [/(?<!\p{L})ا[ثت]ن[اي] ?عشرة?(?!\p{L})|\btwelve\b/giu, '12'],
];
/** "2-3 times a day" may be twice, and "every 6-8 hours" three times. */
const TIMES = /(\d+)(?: ?- ?\d+)? ?(?:مر(?:ات|[ةه])(?!\p{L})|times)|(?:[×*]|(?<!\p{L})x) ?([2-6])(?![\d.])/iu;
const HOURS = /(?:كل|every|\bq) ?(?:\d+ ?- ?)?(\d+) ?(?:ساع|h)/i;
const PARTS_OF_DAY = [
  ['صباح|صبح|فطور|ا?فطار|ريق', 'morning|breakfast'],
  ['(?<!على ال)ظهر|غداء?(?!\\p{L})', 'noon|lunch'],
  ['مسا(?:ءا?)?(?!\\p{L})|عشاء?(?!\\p{L})|ليل|نوم|سحور', 'evening|night|dinner|bed'],
].map(
  ([arabic, english]) => new RegExp(`(?<!\\p{L})[وبلا]*(?:${arabic})|\\b(?:after|mid)?(?:${english})`, 'iu'),
);

/** How many doses a day has, where words tell it. */
function dosesADay(words: string): number {
  const said = IN_DIGITS.reduce((all, [word, digits]) => all.replace(word, digits), words);
  const [, times, ofEach] = TIMES.exec(said) ?? [];
  const [, hours] = HOURS.exec(said) ?? [];
  const parts = PARTS_OF_DAY.filter((part) => part.test(words));
  return Math.max(Number(times ?? ofEach ?? 0), hours ? Math.floor(24 / Number(hours)) : 0, parts.length);
}

/** The days from one dose to the next, where words tell them. */
function paceIn(words: string): number | undefined {
  const [isOther, days] = OTHER_PACE.exec(words) ?? [];
  if (isOther) return Number(days) || Number.POSITIVE_INFINITY;
  if (EACH_DAY.test(words)) return 1;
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

/** Whether an alarm may ring on other days than those which its amount names. "1, Thursday 0.5" is for all. */
function isForOtherDays(words: string, { frequency, nextDay }: Schedule<unknown>): boolean {
  if (SINGLE_DAY.test(words)) return true;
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

/** What to say of an amount before its alarm is saved, where that may not ring for all that it tells, or too often. */
export function cautionOn(amount: string, schedule: Schedule<unknown>): TextKey | undefined {
  const words = plain(amount);
  if (isForOtherDays(words, schedule)) {
    if (SINGLE_DAY.test(words)) return 'amountStaysInAlarm';
    return EACH_DAY.test(words) ? 'silentOnSomeDays' : 'noAlarmSoOften';
  }
  // "Twice a month" is no "twice a day", and what is for need alone needs no further alarm.
  const isByDay = (paceIn(words) ?? 1) === 1 && !isForNeed(words);
  return isByDay && dosesADay(words) > schedule.doses.length ? 'ringsAtItsHours' : undefined;
}
