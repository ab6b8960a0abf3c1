import { reloadAppAsync } from 'expo';
import { I18nManager } from 'react-native';

export type LanguageCode = 'ar' | 'en';

/** The layout direction is the language setting: the phone keeps it over restarts. */
export function isRTL(): boolean {
  return I18nManager.isRTL;
}

export function languageCode(): LanguageCode {
  return isRTL() ? 'ar' : 'en';
}

export function restartApp(): void {
  reloadAppAsync().catch(() => {});
}

export function switchLanguage(code: LanguageCode): void {
  I18nManager.allowRTL(code === 'ar');
  I18nManager.forceRTL(code === 'ar');
  restartApp();
}
