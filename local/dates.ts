import { now } from './clock';

// Sample people keep their ages and appointments however old the data gets: every date is told from today.
export const DAY = 86_400_000;

export const dayText = (time: number): string => new Date(time).toISOString().slice(0, 10);

/** "YYYY-MM-DD HH:mm:ss" in UTC, as the servers write a moment. */
export const momentText = (time: number): string =>
  new Date(time).toISOString().slice(0, 19).replace('T', ' ');

/** Now by the clock on the wall, which this machine shares with the members and their clinics, told as if in UTC. */
export const wallClock = (): number => now() - new Date(now()).getTimezoneOffset() * 60_000;

export const daysAgo = (days: number): string => dayText(now() - days * DAY);

export const momentAgo = (days: number, hours = 0): string =>
  momentText(now() - days * DAY - hours * 3_600_000);

export function yearsAgo(years: number, days = 0): string {
  const date = new Date(now() - days * DAY);
  date.setUTCFullYear(date.getUTCFullYear() - years);
  return dayText(date.getTime());
}

export const daysSince = (day: string): number => Math.floor((now() - Date.parse(day)) / DAY);

export function wholeYearsSince(day: string): number {
  const [year = 0, month = 0, date = 0] = day.split('-').map(Number);
  const today = new Date(now());
  const before =
    today.getUTCMonth() + 1 < month || (today.getUTCMonth() + 1 === month && today.getUTCDate() < date);
  return today.getUTCFullYear() - year - (before ? 1 : 0);
}
