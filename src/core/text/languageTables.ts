import { Constants } from '#/core/settings/constants';
import { languageCode } from '#/platform/language';
import { builtInTexts } from './translate';
import { withValues } from './withValues';

/** Each key's texts by language, as the hosted document should hold them. */
export type TextDocument = Record<string, Partial<Record<'ar' | 'en', unknown>> | null>;

/**
 * Lays the hosted texts of the current language over the built-in ones. They are written by hand: where a text is
 * missing, empty or none, the app's own stays, or a patient would read the bare name of its key. So it does where the
 * two have other places for values, or a dose would lose its number.
 */
export function fillLanguageObject(document: TextDocument | null | undefined): void {
  if (!document) return;
  const language = languageCode();
  const own = builtInTexts();
  const texts: Record<string, string | undefined> = { ...own };
  for (const [key, entry] of Object.entries(document)) {
    const text = entry?.[language];
    if (typeof text !== 'string' || !text.trim()) continue;
    if (!Object.hasOwn(own, key) || placesIn(text) === placesIn(own[key])) texts[key] = withValues(text);
  }
  Constants.translation = texts;
}

/** Which of "%0", "%1" … a text has. */
const placesIn = (text = ''): string =>
  text.includes('%') ? [...new Set(text.match(/%\d/g))].sort().join('') : '';

/** Makes the table from shown text to key. Where two keys have one text, the later key stays. */
export function reverseLanguages(table = builtInTexts()): void {
  // A start waits for these thousands of texts, so they are gone through in the quickest way.
  const keys: Record<string, string> = {};
  for (const key in table) keys[table[key] ?? key] = key;
  Constants.reverseLanguage = keys;
}
