import dayjs, { type Dayjs } from 'dayjs';

import { localMoment } from '#/core/time/moments';

/**
 * Hours ahead of UTC, by the id of the country. Only those that show the same hour all year: the others decide from
 * year to year when their clocks change.
 */
const hoursAhead: Record<string, number | undefined> = {
  14: 3, // Jordan
  16: 4, // United Arab Emirates
  18: 3, // Bahrain
  22: 1, // Algeria
  29: 2, // Sudan
  34: 3, // Iraq
  39: 3, // Kuwait
  45: 3, // Saudi Arabia
  53: 3, // Yemen
  96: 3, // Turkey
  103: 1, // Tunisia
  153: 3, // Syria
  161: 4, // Oman
  182: 3, // Qatar
  202: 2, // Libya
  218: 0, // Mauritania
};

/** "2024-05-13" and "17:00" there, on the phone's clock. Nothing where that shows the same, or nobody knows. */
export function phoneClock(day: string, hour: string, countryId?: number): Dayjs | undefined {
  const ahead = hoursAhead[countryId ?? ''];
  if (ahead === undefined || !day || !hour) return undefined;
  const here = localMoment(dayjs.utc(`${day} ${hour}`).subtract(ahead, 'hour').valueOf());
  return here.utcOffset() === ahead * 60 ? undefined : here;
}
