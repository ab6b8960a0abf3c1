// Sample people keep their ages and appointments however old the data gets: every date is told from today.
const DAY = 86_400_000;

export const dayText = (time: number): string => new Date(time).toISOString().slice(0, 10);

/** "YYYY-MM-DD HH:mm:ss" in UTC, as the servers write a moment. */
export const momentText = (time: number): string =>
  new Date(time).toISOString().slice(0, 19).replace('T', ' ');

export const daysAgo = (days: number): string => dayText(Date.now() - days * DAY);

export const momentAgo = (days: number, hours = 0): string =>
  momentText(Date.now() - days * DAY - hours * 3_600_000);

export function yearsAgo(years: number, days = 0): string {
  const date = new Date(Date.now() - days * DAY);
  date.setUTCFullYear(date.getUTCFullYear() - years);
  return dayText(date.getTime());
}

export const daysSince = (day: string): number => Math.floor((Date.now() - Date.parse(day)) / DAY);

export function wholeYearsSince(day: string): number {
  const [year = 0, month = 0, date = 0] = day.split('-').map(Number);
  const now = new Date();
  const before =
    now.getUTCMonth() + 1 < month || (now.getUTCMonth() + 1 === month && now.getUTCDate() < date);
  return now.getUTCFullYear() - year - (before ? 1 : 0);
}
