import { tabSetting } from '#/platform/storage/tabSetting.web';
import { device } from './device.web';
import { packageIds } from './packageIds';

export type LanguageCode = 'ar' | 'en';

const languageKey = 'language';

function storedLanguage(): string | null {
  try {
    return window.localStorage.getItem(languageKey);
  } catch {
    return null;
  }
}

function runningLanguage(): LanguageCode {
  if (device.packageId === packageIds.pregnancy) return 'ar';
  return (tabSetting('lang') ?? storedLanguage()) === 'en' ? 'en' : 'ar';
}

const running = runningLanguage();
document.documentElement.lang = running;
document.documentElement.dir = running === 'ar' ? 'rtl' : 'ltr';

export function isRTL(): boolean {
  return running === 'ar';
}

export function languageCode(): LanguageCode {
  return running;
}

export function restartApp(): void {
  window.location.reload();
}

export function switchLanguage(code: LanguageCode): void {
  const address = new URL(window.location.href);
  address.searchParams.delete('lang');
  try {
    window.localStorage.setItem(languageKey, code);
    window.sessionStorage.removeItem('lang');
  } catch {
    // Without storage the address carries the choice.
    address.searchParams.set('lang', code);
  }
  window.history.replaceState(window.history.state, '', address);
  restartApp();
}
