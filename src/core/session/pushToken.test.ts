import { QVBridge } from '#/bridge/QVBridge';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { getFCMToken } from './pushToken';

const device = { os: 'ios' };
jest.mock('#/platform/device', () => ({
  get device() {
    return device;
  },
}));
jest.mock('#/platform/vendors/push', () => ({ push: { getToken: jest.fn() } }));

const tokenOf = async (os: string) => {
  device.os = os;
  jest.useFakeTimers();
  const token = getFCMToken();
  await jest.runAllTimersAsync();
  return token;
};

test('an iPhone gives the token of its registration, or else that of the messaging service', async () => {
  jest.mocked(push.getToken).mockResolvedValue('service');
  expect(await tokenOf('ios')).toBe('service');
  await keyValue.set('deviceToken', 'registration');
  expect(await tokenOf('ios')).toBe('registration');
});

test('settles when the phone fails or never answers', async () => {
  jest.mocked(push.getToken).mockRejectedValue(new Error('No service'));
  expect(await tokenOf('android')).toBeUndefined();

  QVBridge.getFCMToken = (answer) => answer('bridge');
  expect(await tokenOf('android')).toBe('bridge');
  QVBridge.getFCMToken = () => {};
  expect(await tokenOf('android')).toBeUndefined();
});
