import { device } from '#/platform/device';
import { isRTL, phoneLanguage, switchLanguage } from '#/platform/language';
import { storage } from '#/platform/storage/fastStore';

/**
 * On Android, React Native reads the wrong locale and begins left to right on every phone. So the first start turns
 * to Arabic where the phone speaks it; from then on the choice is the user's. True when the app is restarting for it.
 */
export function restartsInPhoneLanguage(): boolean {
  if (device.os !== 'android' || storage.getBoolean('phoneLanguageFollowed')) return false;
  storage.set('phoneLanguageFollowed', true);
  if (isRTL() || phoneLanguage() !== 'ar') return false;
  switchLanguage('ar');
  return true;
}
