import { getTrackingPermissionsAsync } from 'expo-tracking-transparency';
import { Platform } from 'react-native';

import { facebookSignIn } from './facebookSignIn';

const claims = { sub: '7', email: 'lina@example.com', given_name: 'لينا', family_name: 'حداد' };
const mockSigned = `e30.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.signature`;

jest.mock('expo-tracking-transparency', () => ({
  isAvailable: () => true,
  getTrackingPermissionsAsync: jest.fn(),
}));
// Each kind of login gives only its own kind of token.
jest.mock('react-native-fbsdk-next', () => {
  let isLimited = false;
  const profile = { id: '7', email: 'lina@example.com', first_name: 'لينا', last_name: 'حداد' };
  return {
    LoginManager: {
      logOut() {},
      async logInWithPermissions(_: string[], tracking?: string) {
        isLimited = tracking === 'limited';
        return { isCancelled: false };
      },
    },
    AccessToken: { getCurrentAccessToken: async () => (isLimited ? null : { accessToken: 'access' }) },
    AuthenticationToken: {
      getAuthenticationTokenIOS: async () => (isLimited ? { authenticationToken: mockSigned } : null),
    },
    GraphRequest: jest.fn((_path, _options, answer) => answer(null, profile)),
    GraphRequestManager: jest.fn(() => ({ addRequest: () => ({ start() {} }) })),
  };
});

test.each([
  ['ios', 'granted', 'access'],
  ['ios', 'denied', mockSigned],
  ['ios', 'undetermined', mockSigned],
  ['android', 'denied', 'access'],
])('signs in on %s with tracking %s', async (os, status, token) => {
  jest.replaceProperty(Platform, 'OS', os as never);
  jest
    .mocked(getTrackingPermissionsAsync)
    .mockResolvedValue({ status, granted: status === 'granted' } as never);
  expect(await facebookSignIn()).toEqual({
    id: '7',
    token,
    email: 'lina@example.com',
    firstName: 'لينا',
    lastName: 'حداد',
  });
});
