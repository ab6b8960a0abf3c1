import { halfOfDay } from '#/core/time/dates';
import { twoDigit } from '#/core/utils/numbers';

/** "17:00" as "05:00" and the name of its half of the day. A time that names its half stays as it is. */
export function slotTime(text = ''): { time: string; half: string } {
  if (/AM|PM/.test(text)) return { time: text, half: '' };
  const [hour = 0, minutes = 0] = text.split(':').map((part) => Number.parseInt(part, 10) || 0);
  return {
    time: `${twoDigit(hour % 12 || 12)}:${twoDigit(minutes)}`,
    half: halfOfDay(hour),
  };
}
