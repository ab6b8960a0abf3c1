import { isRTL } from '#/platform/language';

const ARABIC = /[\u0621-\u064A]/;
const LATIN_FIRST = /^[^\u0621-\u064A\u200F]*[a-z\u200E]/i;
const ARABIC_FIRST = /^[^a-z\u200E]*[\u0621-\u064A].*[a-z]/i;
const RIGHT_TO_LEFT_MARK = '\u200F';

export const hasArabic = (text: string): boolean => ARABIC.test(text);

/** An Arabic line that begins with a drug's Latin name would be laid out as an English one, its end first. */
export function asWritten(text: string | null | undefined): string {
  return (text ?? '')
    .split('\n')
    .map((line) => (hasArabic(line) && LATIN_FIRST.test(line) ? RIGHT_TO_LEFT_MARK + line : line))
    .join('\n');
}

/** The same for a line of the app's own, in either language: a name in the other one may stand first. */
export function inOwnDirection(line: string): string {
  if (isRTL()) return asWritten(line);
  return ARABIC_FIRST.test(line) ? `\u200E${line}` : line;
}
