import dayjs from 'dayjs';

import { leftToRight } from './leftToRight';

/** The day that a server's date names, as "31-12-2026" in both languages. Empty when it names none. */
export function dayText(date?: string | null): string {
  const day = dayjs(date?.split(' ')[0] ?? '');
  return day.isValid() ? leftToRight(day.locale('en').format('DD-MM-YYYY')) : '';
}
