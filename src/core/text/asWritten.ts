import { isRTL } from '#/platform/language';

const ARABIC = /[\u0621-\u064A]/;
const BEGINS_OTHERWISE = /^[^\u0621-\u064A]*[a-z\d]/i;
const RIGHT_TO_LEFT_MARK = '\u200F';

export const hasArabic = (text: string): boolean => ARABIC.test(text);

/** An Arabic line that begins with a drug's Latin name or a number may be laid out as an English one, its end first. */
export function asWritten(text: string | null | undefined): string {
  return (text ?? '')
    .split('\n')
    .map((line) => (hasArabic(line) && BEGINS_OTHERWISE.test(line) ? RIGHT_TO_LEFT_MARK + line : line))
    .join('\n');
}

/**
 * For a line of the app's own. Phones and browsers lay it out by its first letter or mark, which may be that of a name in the
 * other language.
 */
export function inOwnDirection(line: string): string {
  const [first] = /[a-z\u200E\u0621-\u064A\u200F]/i.exec(line) ?? [];
  if (!first || /[a-z\u200E]/i.test(first) !== isRTL()) return line;
  return (isRTL() ? RIGHT_TO_LEFT_MARK : '\u200E') + line;
}
