/** Keeps digits and signs in their order within an Arabic line, where "+962" would read "962+". */
export function leftToRight(text: string): string {
  return `\u200E${text}\u200E`;
}
