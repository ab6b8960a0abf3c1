import { counted } from '#/core/text/counted';
import { type TextKey, t, textFor } from '#/core/text/translate';
import { isRTL } from '#/platform/language';

type Frequency = {
  /** As the servers name it. */
  key: string;
  label: TextKey;
  /** From one day with doses to the next, where it is always the same. */
  days?: number;
};

/** How often a reminder can fall. */
export const frequencies: Frequency[] = [
  { key: 'daily', label: 'drugsAdd_daily', days: 1 },
  { key: 'every other day', label: 'drugsAdd_every_other_day', days: 2 },
  { key: 'weekly', label: 'drugsAdd_weekly', days: 7 },
  { key: 'twice a month', label: 'drugsAdd_twice_month' },
  { key: 'monthly', label: 'drugsAdd_monthly' },
];

/** How many doses a day has, in the doctors' words. */
const DOSES_A_DAY: Record<string, number | undefined> = {
  once_daily: 1,
  at_morning: 1,
  at_evening: 1,
  every_bedtime: 1,
  all_at_once: 1,
  two_times_daily: 2,
  three_times_daily: 3,
  four_times_daily: 4,
  five_times_daily: 5,
  'four-six_times_daily': 4,
};

const WHEN_NEEDED =
  /(?:عند|وقت) (?:الحاج[ةه]|اللزوم|الضرور[ةه])|\b(?:prn|(?:upon|when|as|if)[ _](?:needed|need|required))\b/i;

/** "Only when needed" is said of all doses, and "plus one puff when needed" of that puff alone. */
const OPENS_WITH_NEED = new RegExp(`^\\s*(?:[^\\sو]\\S* )?(?:${WHEN_NEEDED.source})`, 'i');

/** By its frequency. The doctor's words beside that may say so too. */
export const isForNeed = (frequency?: string | null, words?: string | null): boolean =>
  WHEN_NEEDED.test(frequency || words || '') || OPENS_WITH_NEED.test(words ?? '');

/** Whether what somebody has typed is taken only then. "2 puffs, and one when needed" is not. */
export function isOnlyForNeed(typed: string): boolean {
  const [dose = '', ...rest] = typed.split(WHEN_NEEDED);
  return rest.length > 0 && !/[+,،] *[^ ]| و(?!ا?حد)|(?: |^)(?:ثم|and|then|plus) /i.test(dose);
}

/** "One time daily" is once daily. */
export const wordKey = (frequency?: string | null): string =>
  (frequency ?? '')
    .trim()
    .toLowerCase()
    .replaceAll(' ', '_')
    .replace(/^one_time_/, 'once_');
/** "Every 8 hours", "every 6 months". */
const pauseIn = (key: string) => {
  const [, count, unit] = /^every_(\d+)_(hours|days|weeks|months)$/.exec(key) ?? [];
  return count && unit ? { count, unit: unit as 'hours' | 'days' | 'weeks' | 'months' } : undefined;
};
/** "Once weekly" and "once a week" are weekly. */
const knownAs = (key: string) => {
  const plain = key
    .replace(/^once_(?=weekly|monthly)/, '')
    .replace(/^(once_)?(a|per|every)_(week|month)$/, '$3ly');
  return frequencies.find((one) => wordKey(one.key) === plain);
};

/** How often a medicine is taken. What the tables lack stays in the doctor's words. */
export function frequencyText(often?: string | null): string {
  const frequency = often ?? '';
  const key = wordKey(frequency);
  // "As needed, every 6 hours" says more.
  const isOnlyNeed = key && !frequency.replace(WHEN_NEEDED, '').trim();
  const text = textFor(knownAs(key)?.label ?? (isOnlyNeed ? 'as_needed' : key));
  if (text) return text;
  const pause = pauseIn(key);
  return pause && isRTL() ? t('every', counted(`${pause.unit}Counted`, pause.count, true)) : frequency;
}

/** The reminder that the doctor's words ask for. Nothing for such as "upon need". */
export function scheduleOf(frequency?: string | null): { frequency: string; doses: number } | undefined {
  const key = wordKey(frequency);
  const pause = pauseIn(key);
  const aDay = DOSES_A_DAY[key] ?? (pause?.unit === 'hours' ? 24 / Number(pause.count) : undefined);
  if (aDay && Number.isInteger(aDay)) return { frequency: 'daily', doses: aDay };
  const known = knownAs(key);
  return known && { frequency: known.key, doses: 1 };
}

/** From one day with doses to the next. Nothing where that differs, or is not known. */
export const daysBetween = (frequency = 'daily'): number | undefined =>
  frequencies.find(({ key }) => key === scheduleOf(frequency)?.frequency)?.days;

/** Twice a month, and monthly, have no even pace. */
const DAYS_IF_UNEVEN = 14;

export const leastDaysBetween = (frequency?: string): number => daysBetween(frequency) ?? DAYS_IF_UNEVEN;
