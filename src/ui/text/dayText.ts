import { formatDate } from '#/core/time/dates';
import { leftToRight } from './leftToRight';

/** The day that a server's date names, as "31-12-2026" in both languages. Empty when it names none. */
export function dayText(date?: string | null): string {
  const day = formatDate(date?.split(' ')[0], 'DD-MM-YYYY');
  return day && leftToRight(day);
}
