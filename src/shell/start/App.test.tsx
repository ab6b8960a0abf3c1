// Every screen is compiled for this file, which takes longer than a test may.
import '#/shell/navigation/featureRoutes';

import { fireEvent, render, screen, within } from '@testing-library/react-native';
import { QVOpenAppAuth } from '#/account/signIn/QVOpenAppAuth';
import { biometrics } from '#/platform/signIn/biometrics';
import { keyValue } from '#/platform/storage/keyValue';
import { SplashVideo } from '#/platform/views/splash';
import { QVBioAuth } from '#/settings/shared/QVBioAuth';
import { pass, speak, store } from '#/testing/app';
import { network } from '#/testing/network';
import { App } from './App';
import { startedStore } from './startUp';

jest.mock('#/platform/views/splash', () => ({
  SplashVideo: jest.fn(() => null),
  hideFirstSplash: jest.fn(),
}));
jest.mock('#/platform/signIn/biometrics', () => ({
  biometrics: { sensor: async () => 'face', check: jest.fn() },
}));

const homeTab = () => screen.queryAllByRole('tab')[0] ?? null;
const isCovered = () => screen.queryByTestId('splash') !== null;

async function start({ takes = 0, lock }: { takes?: number; lock?: string } = {}) {
  if (lock) await keyValue.set('bioAuthSettings', lock);
  startedStore.set(undefined);
  setTimeout(() => startedStore.set(store), takes);
  network.answer('GET banners', []);
  network.answer('GET groups/{id}', {});
  network.answer('GET posts/group/{id}', []);
  render(<App />);
  await pass(0);
}

test.each`
  edition        | video       | takes   | end
  ${'main'}      | ${1500}     | ${100}  | ${1500}
  ${'main'}      | ${Infinity} | ${100}  | ${4000}
  ${'pregnancy'} | ${Infinity} | ${100}  | ${6000}
  ${'main'}      | ${1500}     | ${5000} | ${5050}
`('$edition: a video of $video ms over a start of $takes ms goes at $end ms', async (row) => {
  speak('ar', row.edition);
  await start({ takes: row.takes });
  if (row.video < Infinity) {
    setTimeout(() => jest.mocked(SplashVideo).mock.lastCall?.[0].onEnd(), row.video);
  }
  await pass(row.takes);
  await pass(row.end - row.takes - 1);
  expect(isCovered()).toBe(true);
  await pass(1);
  await pass(0);
  expect(isCovered()).toBe(false);
  expect(homeTab()).toBeVisible();
});

test('a locked app shows nothing until its owner is known', async () => {
  jest.mocked(biometrics.check).mockResolvedValueOnce('dismissed').mockResolvedValueOnce('passed');
  await start({ lock: '{"seen":true,"active":true}' });
  expect(biometrics.check).not.toHaveBeenCalled();
  await pass(4000);
  expect(biometrics.check).toHaveBeenCalledTimes(1);
  expect(homeTab()).toBeNull();
  fireEvent.press(within(screen.UNSAFE_getByType(QVBioAuth)).getByRole('button'));
  await pass();
  expect(screen.UNSAFE_queryByType(QVOpenAppAuth)).toBeNull();
  expect(homeTab()).toBeVisible();
});

test.each([undefined, '{"active":false}', '{'])('the lock setting %s locks nothing', async (lock) => {
  await start({ lock });
  await pass(4000);
  expect(screen.UNSAFE_queryByType(QVOpenAppAuth)).toBeNull();
  expect(homeTab()).toBeVisible();
});
