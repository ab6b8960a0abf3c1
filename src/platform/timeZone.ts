import { getCalendars } from 'expo-localization';

const MINUTE = 60_000;

/**
 * The phone's time zone, where its clock shows another hour than the app's: JavaScript's engine keeps the zone in which it
 * has started.
 */
export function missedZone(): string | undefined {
  const now = new Date();
  const ownHour = new Date(now.valueOf() - now.getTimezoneOffset() * MINUTE);
  const clock = (date: Date, timeZone: string) => date.toLocaleString('en', { timeZone });
  try {
    const zone = getCalendars()[0]?.timeZone;
    return zone && clock(now, zone) !== clock(ownHour, 'UTC') ? zone : undefined;
  } catch {
    // The engine may not know the zone by that name.
    return undefined;
  }
}
