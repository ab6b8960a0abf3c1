import dayjs, { type ConfigType, type Dayjs } from 'dayjs';

import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { twoDigit } from '#/core/utils/numbers';
import { isRTL, languageCode } from '#/platform/language';
import { dayOf, today } from './days';

export const monthNames = {
  ar: [
    'يناير',
    'فبراير',
    'مارس',
    'إبريل',
    'مايو',
    'يونيو',
    'يوليو',
    'أغسطس',
    'سبتمبر',
    'أكتوبر',
    'نوفمبر',
    'ديسمبر',
  ],
  en: [
    'January',
    'February',
    'March',
    'April',
    'May',
    'June',
    'July',
    'August',
    'September',
    'October',
    'November',
    'December',
  ],
};

const dayNames = {
  ar: ['الأحد', 'الاثنين', 'الثلاثاء', 'الأربعاء', 'الخميس', 'الجمعة', 'السبت'],
  en: ['Sundays', 'Mondays', 'Tuesdays', 'Wednesdays', 'Thursdays', 'Fridays', 'Saturdays'],
};

/** The library's own Arabic has other digits than the app. There are no short names of months. */
const arabic = {
  ...dayjs.Ls.en,
  name: 'ar-names',
  months: monthNames.ar,
  monthsShort: monthNames.ar,
  weekdays: dayNames.ar,
  weekdaysShort: dayNames.ar.map((name) => name.slice(2)),
  ordinal: String,
  meridiem: (hour: number) => (hour < 12 ? 'ص' : hour === 12 ? 'ظ' : 'م'),
};
dayjs.locale(arabic as unknown as typeof dayjs.Ls.en, undefined, true);

const periods = new Map<unknown, string>([
  [1, 'daily'],
  [7, 'weekly'],
  [30, 'monthly'],
  [365, 'yearly'],
]);

/** Which month of the pregnancy it is, as a word. */
export const stringMonths: Record<number, string | undefined> = {
  1: 'الأول',
  2: 'الثاني',
  3: 'الثالث',
  4: 'الرابع',
  5: 'الخامس',
  6: 'السادس',
  7: 'السابع',
  8: 'الثامن',
  9: 'التاسع',
};

/** A day as the servers write it, "2024-05-13". Today without a date. */
export const isoDay = (date: ConfigType = new Date()): string =>
  dayOf(date).locale('en').format('YYYY-MM-DD');

/** A date in a pattern such as "D MMM YYYY", with names in the app's language. Empty for what is no date. */
export function formatDate(date: ConfigType, pattern: string): string {
  const day = pattern.includes(':') ? dayjs(date ?? null) : dayOf(date);
  return day.isValid() ? day.locale(languageCode() === 'ar' ? arabic.name : 'en').format(pattern) : '';
}

/** The half of the day in the app's language. Noon has its own word: at "12:00 مساءً" many would come at midnight. */
export const halfOfDay = (hour: number): string => t(hour % 24 < 12 ? 'AM' : hour === 12 ? 'noon' : 'PM');

/** The same in a letter or two, for where there is little room. */
export const shortHalf = (hour: number): string =>
  isRTL() ? arabic.meridiem(hour) : hour < 12 ? 'AM' : 'PM';

/** "9:05 PM", with the half of the day in the app's language. */
export const timeOfDay = (time: Dayjs): string => `${time.format('h:mm')} ${halfOfDay(time.hour())}`;

/** "Monday", in the app's language. */
export const weekdayName = (day: Dayjs): string => formatDate(day, 'dddd');

/** A time of the 24-hour clock on the 12-hour clock. A time that names its half of the day stays as it is. */
export function convertTo12(time: string | number | null | undefined, translate = false): string {
  const given = String(time ?? '');
  if (/[ap]m/i.test(given)) return given;
  const [hours = '', minutes = '00'] = given.trim().split(':');
  const hour = Number.parseInt(hours || '0', 10);
  if (Number.isNaN(hour)) return given;

  const half = hour >= 12 && hour !== 24 ? 'PM' : 'AM';
  const label = translate ? halfOfDay(hour) : half;
  const shown = hour % 12 || 12;
  return `${isRTL() ? shown : twoDigit(shown)}:${twoDigit(minutes)} ${label}`;
}

/** "9:00 AM - 5:00 PM", with the halves of the day in the app's language. */
export const hoursText = (times: string[]): string =>
  times.join(' - ').replace(/(\d+)([:\d]*\s*)([ap])m/gi, (_, hour, minutes, half) => {
    const hoursBefore = half.toLowerCase() === 'a' ? 0 : 12;
    return `${hour}${minutes}${halfOfDay((hour % 12) + hoursBefore)}`;
  });

/** The weekday's name, and the day of the month with the month's name. */
export function formatDateToString(date: ConfigType): { dayName: string; dateLabel: string } {
  const day = dayOf(date);
  const language = languageCode();
  return {
    dayName: dayNames[language][day.day()] ?? '',
    dateLabel: `${day.date()} ${monthNames[language][day.month()]}`,
  };
}

/** Whole years since a date; a date within the coming year counts as one. */
export function calculateAge(date: ConfigType): number {
  // In days, since two noons may be an hour more or less apart than whole ones.
  const elapsed = new Date(Date.UTC(1970, 0, 1 + today().diff(dayOf(date), 'day')));
  return Math.abs(elapsed.getUTCFullYear() - 1970);
}

/** How often a plan of so many days renews: a text key, or the finished text where no key fits. */
export function frequencyType(days: number | string): string {
  return periods.get(days) ?? t('every', daysText(days));
}
