import { isRTL } from '#/platform/language';

/** Keeps digits and signs in their order within an Arabic line, where "+962" would read "962+". */
export function leftToRight(text: string): string {
  return `\u200E${text}\u200E`;
}

/** A line takes its direction from its first letter. This keeps one that begins with a Latin word in the app's. */
export function inReadingOrder(line: string): string {
  return isRTL() ? `\u200F${line}` : line;
}
