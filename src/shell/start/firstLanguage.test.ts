import { reloadAppAsync } from 'expo';
import { getLocales } from 'expo-localization';
import { I18nManager } from 'react-native';

import { device } from '#/platform/device';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { restartsInPhoneLanguage } from './firstLanguage';
import { begin } from './startUp';

jest.mock('expo', () => ({ ...jest.requireActual('expo'), reloadAppAsync: jest.fn(async () => {}) }));
jest.mock('expo-localization', () => ({ getLocales: jest.fn() }));

const forceRTL = jest.spyOn(I18nManager, 'forceRTL');

function install(os: string, languageCode: string, isRTL = false) {
  storage.delete('phoneLanguageFollowed');
  jest.replaceProperty(device, 'os', os as never);
  jest.replaceProperty(I18nManager, 'isRTL', isRTL);
  jest.mocked(getLocales).mockReturnValue([{ languageCode }] as never);
}

test.each([
  { os: 'android', phone: 'ar', isRTL: false, turns: true },
  { os: 'android', phone: 'ar', isRTL: true, turns: false },
  { os: 'android', phone: 'fr', isRTL: false, turns: false },
  { os: 'ios', phone: 'ar', isRTL: false, turns: false },
])('$os in $phone, right to left: $isRTL', ({ os, phone, isRTL, turns }) => {
  install(os, phone, isRTL);
  expect(restartsInPhoneLanguage()).toBe(turns);
  expect(forceRTL.mock.calls).toEqual(turns ? [[true]] : []);

  // From now on, English on an Arabic phone is the user's choice.
  jest.replaceProperty(I18nManager, 'isRTL', false);
  jest.mocked(getLocales).mockReturnValue([{ languageCode: 'ar' }] as never);
  expect(restartsInPhoneLanguage()).toBe(false);
  expect(reloadAppAsync).toHaveBeenCalledTimes(turns ? 1 : 0);
});

test('the start after the restart is still the first one', async () => {
  jest.useFakeTimers();
  install('android', 'ar');
  begin();
  await jest.advanceTimersByTimeAsync(1000);
  expect(await keyValue.get('@firstOpen')).toBeNull();
});
