import { t } from '#/core/text/translate';

/** How often a drug is taken. What the tables lack stays in the doctor's words. */
export function frequencyText(frequency: string): string {
  const key = frequency.toLowerCase().replaceAll(' ', '_');
  return t(key) === key ? frequency : t(key);
}
