import { counted } from '#/core/text/counted';
import { t } from '#/core/text/translate';
import { isRTL } from '#/platform/language';

/** How often a drug is taken. What the tables lack stays in the doctor's words. */
export function frequencyText(frequency: string): string {
  const key = frequency.toLowerCase().replaceAll(' ', '_');
  // The reminders' words come first: a plan's "weekly" is an adjective in Arabic.
  const known = [`drugsAdd_${key}`, key].find((name) => t(name) !== name);
  if (known) return t(known);
  const [, hours] = key.match(/^every_(\d+)_hours$/) ?? [];
  return hours && isRTL() ? t('every', counted('hoursCounted', hours, true)) : frequency;
}
