/** Where the phone's owner lives. Clocks there stood an hour further back in the winters before 2022. */
export const ZONE = 'Asia/Amman';

const format = new Intl.DateTimeFormat('sv-SE', { timeZone: ZONE, dateStyle: 'short', timeStyle: 'short' });

/** What calendar and clock show at a moment, "1952-09-18 12:00". */
export const calendarAt = (moment: number): string => format.format(moment);

/** The moment at which they show it. */
export function momentOf(shown: string): number {
  const asUtc = Date.parse(`${shown}Z`);
  return asUtc - (Date.parse(`${calendarAt(asUtc)}Z`) - asUtc);
}
