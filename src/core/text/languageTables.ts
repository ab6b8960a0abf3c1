import { Constants } from '#/core/settings/constants';
import { languageCode } from '#/platform/language';
import { builtInTexts } from './translate';

/** Each key's texts by language, as the hosted document holds them. */
type TextDocument = Record<string, Partial<Record<'ar' | 'en', string>> | null>;

/** Puts the hosted texts of the current language in place of the built-in ones. A broken document changes nothing. */
export function fillLanguageObject(document: TextDocument | null | undefined): void {
  if (!document || Object.values(document).some((texts) => !texts)) return;
  const language = languageCode();
  Constants.translation = Object.fromEntries(
    Object.entries(document).map(([key, texts]) => [key, texts?.[language]]),
  );
}

/** Makes the table from shown text to key. Where two keys have one text, the later key stays. */
export function reverseLanguages(table = builtInTexts()): void {
  // A start waits for these thousands of texts, so they are gone through in the quickest way.
  const keys: Record<string, string> = {};
  for (const key in table) keys[table[key] ?? key] = key;
  Constants.reverseLanguage = keys;
}
