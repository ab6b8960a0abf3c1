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
  one_time_daily: 1,
  at_morning: 1,
  at_evening: 1,
  every_bedtime: 1,
  two_times_daily: 2,
  three_times_daily: 3,
  four_times_daily: 4,
  five_times_daily: 5,
};

const wordKey = (frequency?: string | null) => (frequency ?? '').trim().toLowerCase().replaceAll(' ', '_');
const hoursIn = (key: string) => key.match(/^every_(\d+)_hours$/)?.[1];
/** "Once weekly" is weekly. */
const knownAs = (key: string) =>
  frequencies.find((one) => wordKey(one.key) === key.replace(/^once_(?=weekly|monthly)/, ''));

/** How often a medicine is taken. What the tables lack stays in the doctor's words. */
export function frequencyText(frequency?: string | null): string {
  const key = wordKey(frequency);
  const text = textFor(knownAs(key)?.label ?? key);
  if (text) return text;
  const hours = hoursIn(key);
  return hours && isRTL() ? t('every', counted('hoursCounted', hours, true)) : (frequency ?? '');
}

/** The reminder that the doctor's words ask for. Nothing for such as "upon need". */
export function scheduleOf(frequency?: string | null): { frequency: string; doses: number } | undefined {
  const key = wordKey(frequency);
  const aDay = DOSES_A_DAY[key] ?? 24 / Number(hoursIn(key));
  if (Number.isInteger(aDay)) return { frequency: 'daily', doses: aDay };
  const known = knownAs(key);
  return known && { frequency: known.key, doses: 1 };
}

/** From one day with doses to the next. Nothing where that differs, or is not known. */
export const daysBetween = (frequency = 'daily'): number | undefined =>
  frequencies.find(({ key }) => key === scheduleOf(frequency)?.frequency)?.days;
