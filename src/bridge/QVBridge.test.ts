/*
 * Checks `QVBridge` over a native module that has a single operation, with the vendors' libraries
 * mocked. An operation is looked up in the native module first and in the app's own code after
 * that. Operations that report through a callback are wrapped in a promise so that a test can
 * await them.
 */
import { GoogleSignin } from '@react-native-google-signin/google-signin';
import { Linking } from 'react-native';
import { AppLink } from 'react-native-fbsdk-next';

import { QVBridge } from './QVBridge';

jest.mock('@react-native-google-signin/google-signin', () => ({
  GoogleSignin: { hasPlayServices: jest.fn() },
  // An object with a `code` is enough to count as the library's error, so the rejections below can
  // be plain objects.
  isErrorWithCode: (error: object) => 'code' in error,
  statusCodes: { PLAY_SERVICES_NOT_AVAILABLE: 'PLAY_SERVICES_NOT_AVAILABLE' },
}));
jest.mock('react-native-fbsdk-next', () => ({ AppLink: { fetchDeferredAppLink: jest.fn() } }));
// As on a phone, the module's operations are not its own properties.
jest.mock('#/platform/nativeModule', () => ({
  nativeModule: () => Object.create({ getFCMToken: (tell: (token: string) => void) => tell('native') }),
}));

test('a native module goes first, and the rest stays ours or missing', async () => {
  jest.mocked(Linking.getInitialURL).mockResolvedValue('qelvorauser://opened');
  expect(await new Promise(QVBridge.getFCMToken)).toBe('native');
  expect(await new Promise(QVBridge.getOpenedUrl)).toEqual({ url: 'qelvorauser://opened' });
  expect(QVBridge.startWaitingRoomService).toBeUndefined();
});

// Of the two failures, just the one that names the missing services gives '0'. Having no screen to
// ask from says nothing about the phone, so the answer stays '1'.
test.each([
  ['has them', async () => true, '1'],
  ['lacks them', () => Promise.reject({ code: 'PLAY_SERVICES_NOT_AVAILABLE' }), '0'],
  ['was asked without a screen', () => Promise.reject({ code: 'NULL_PRESENTER' }), '1'],
])("Google's services, on a phone that %s", async (_, answer, enabled) => {
  jest.mocked(GoogleSignin.hasPlayServices).mockImplementation(answer);
  expect(await QVBridge.getIsGooglePlayServiceEnabled()).toEqual({ enabled });
});

test('the install link comes from the advertisement, and is empty when its network fails', async () => {
  const link = 'https://go.example.com/?deep_link_id=offer';
  // Each answer serves one call, so the link has to be asked for before the failure.
  jest.mocked(AppLink.fetchDeferredAppLink).mockResolvedValueOnce(link).mockRejectedValueOnce(new Error());
  expect(await new Promise(QVBridge.getInitialLink)).toBe(link);
  expect(await new Promise(QVBridge.getInitialLink)).toBe('');
});
