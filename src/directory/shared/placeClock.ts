import dayjs, { type Dayjs } from 'dayjs';

import type { DirectoryLocation } from '#/core/records/directory';
import { localMoment } from '#/core/utils/moments';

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

/** The same in January and in July, of others. They tell whether a phone may be there, and no hour in between. */
const hoursInTurn: Record<string, readonly [number, number] | undefined> = {
  43: [1, 1], // Morocco
  66: [0, 1], // Ireland
  176: [2, 3], // Palestine
  200: [2, 3], // Lebanon
  214: [2, 3], // Egypt
};

/** "2024-05-13" and "17:00" there, on the phone's clock. Nothing where that shows the same, or nobody knows. */
export function phoneClock(
  day: string,
  hour: string,
  country: DirectoryLocation['country'],
): Dayjs | undefined {
  const ahead = hoursAhead[country?.country_id ?? country?.id ?? ''];
  if (ahead === undefined || !day || !hour) return undefined;
  const here = localMoment(dayjs.utc(`${day} ${hour}`).subtract(ahead, 'hour').valueOf());
  return here.utcOffset() === ahead * 60 ? undefined : here;
}

/** A moment of the phone's clock on the clock of a country, if that is known. */
export function clockIn(moment: Dayjs, countryId?: number): Dayjs | undefined {
  const ahead = hoursAhead[countryId ?? ''];
  return ahead === undefined ? undefined : moment.utcOffset(ahead * 60);
}

/** Whether the phone's clock goes as that of such a country. */
export const isOnClockOf = (countryId: number): boolean =>
  hoursInTurn[countryId]?.every(
    (ahead, turn) => dayjs(Date.UTC(dayjs().year(), turn * 6, 9)).utcOffset() === ahead * 60,
  ) ?? false;
