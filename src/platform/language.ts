import { reloadAppAsync } from 'expo';
import { getLocales } from 'expo-localization';
import { I18nManager } from 'react-native';

export type LanguageCode = 'ar' | 'en';

/** The layout direction is the language setting: the phone keeps it over restarts. */
export function isRTL(): boolean {
  return I18nManager.isRTL;
}

export function languageCode(): LanguageCode {
  return isRTL() ? 'ar' : 'en';
}

/** Of the app's two languages, the one for the language that the phone itself speaks. */
export function phoneLanguage(): LanguageCode {
  return getLocales()[0]?.languageCode === 'ar' ? 'ar' : 'en';
}

export function restartApp(): void {
  reloadAppAsync().catch(() => {});
}

export function switchLanguage(code: LanguageCode): void {
  I18nManager.allowRTL(code === 'ar');
  I18nManager.forceRTL(code === 'ar');
  restartApp();
}
