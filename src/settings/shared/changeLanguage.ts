import { type LanguageCode, switchLanguage } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';

/** Time for the analytics to leave and for the store to write. */
const RESTART_AFTER_MS = 1000;

/** Starts the app again in this language. The currency's name is then read anew too. */
export function changeLanguage(language: LanguageCode): void {
  keyValue.remove('lastCurrencyCheck');
  setTimeout(() => switchLanguage(language), RESTART_AFTER_MS);
}
