import { trackEvent } from '#/core/analytics';
import { isRTL, switchLanguage } from '#/platform/language';
import { keyValue } from '#/platform/storage/keyValue';

/** Time for the analytics to leave and for the store to write. */
const RESTART_AFTER_MS = 1000;

/**
 * Starts the app again in its other language. The currency's name is then read anew too. `source` is what the
 * analytics call the screen.
 */
export function changeLanguage(source: string): void {
  const next = isRTL() ? 'en' : 'ar';
  trackEvent('Change Language Clicked', { Language: next === 'en' ? 'English' : 'Arabic', Source: source });
  keyValue.remove('lastCurrencyCheck');
  setTimeout(() => switchLanguage(next), RESTART_AFTER_MS);
}
