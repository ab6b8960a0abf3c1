import { counted } from './counted';

/** How many days something lasts or is away: "14 days". It stands after "for", "in" or a colon. */
export const daysText = (days: number | string): string => counted('daysCounted', days, true);
