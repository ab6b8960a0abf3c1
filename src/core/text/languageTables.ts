import { Constants } from '#/core/settings/constants';
import { languageCode } from '#/platform/language';
import { builtInTexts } from './translate';

/** Each key's texts by language, as the hosted document should hold them. */
type TextDocument = Record<string, Partial<Record<'ar' | 'en', unknown>> | null>;

/**
 * Puts the hosted texts of the current language in place of the built-in ones. They are written by hand: what is no
 * text leaves the app's own, since anything else could not be drawn, and would be there again at the next start.
 */
export function fillLanguageObject(document: TextDocument | null | undefined): void {
  if (!document) return;
  const language = languageCode();
  const own = builtInTexts();
  Constants.translation = Object.fromEntries(
    Object.entries(document).map(([key, texts]) => {
      const text = texts && typeof texts === 'object' ? texts[language] : null;
      return [key, typeof text === 'string' || text === undefined ? text : own[key]];
    }),
  );
}

/** Makes the table from shown text to key. Where two keys have one text, the later key stays. */
export function reverseLanguages(table = builtInTexts()): void {
  // A start waits for these thousands of texts, so they are gone through in the quickest way.
  const keys: Record<string, string> = {};
  for (const key in table) keys[table[key] ?? key] = key;
  Constants.reverseLanguage = keys;
}
