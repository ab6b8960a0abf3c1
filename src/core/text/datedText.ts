import type { Dayjs } from 'dayjs';

import { dayNames, namedDay, timeOfDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';

const weekdays = [...dayNames.ar, ...dayNames.en.map((name) => name.slice(0, -1))].join('|');
/** As `namedDay` begins a text that has its day, or its hour too. Many begin their own with "Since 3 days: ". */
const DATED = new RegExp(`^(${weekdays}) \\d+\\s\\p{L}+( · \\d+:\\d+ [^:]+)?: `, 'u');

/**
 * What was written on one day and is read on another: the reader sees of which day its "since yesterday" is. Where the
 * time is known at which a doctor reads it, "since an hour" gets its hour too, once that has passed.
 */
export function datedText(text: string, writtenAt: Dayjs, readAt?: Dayjs): string {
  if (!text || DATED.test(text) || !writtenAt.isValid()) return text;
  if (!writtenAt.isSame(readAt ?? today(), 'day')) return `${namedDay(writtenAt)}: ${text}`;
  const isLater = readAt && readAt.diff(writtenAt, 'hour') >= 1;
  return isLater ? `${namedDay(writtenAt)} · ${timeOfDay(writtenAt)}: ${text}` : text;
}

export const withoutDay = (text = ''): string => text.replace(DATED, '');

/** With its day or without. */
export const isSameText = (one?: string, other?: string): boolean => withoutDay(one) === withoutDay(other);

/** Neither the beginning nor the end of its words is left: they were wiped away, or others were dictated over them. */
export function isReplaced(text: string, next: string): boolean {
  const [before, after] = [withoutDay(text), withoutDay(next)];
  return before.slice(0, 4) !== after.slice(0, 4) && before.slice(-4) !== after.slice(-4);
}

/** Whoever writes other words behind the day of an older text writes them today. */
export const rewritten = (text: string, next: string): string =>
  isReplaced(text, next) ? withoutDay(next) : next;
