import { configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';

import { Constants } from '#/core/settings/constants';
import { rootReducer } from '#/core/store/reducer';
import { keyValue } from '#/platform/keyValue';
import { SplashVideo } from '#/platform/splash';
import { App } from './App';
import { startedStore } from './startUp';

jest.mock('./startUp', () => ({ startedStore: require('#/ui/tinyStore').tinyStore(undefined) }));
jest.mock('#/shell/navigation/routes', () => ({
  ...jest.requireActual('#/shell/navigation/routes'),
  loadFeatureRoutes: async () => {},
}));
jest.mock('#/platform/splash', () => ({ SplashVideo: jest.fn(() => null), hideFirstSplash: jest.fn() }));

const mockText = (text: string, onPress?: () => void) => <Text onPress={onPress}>{text}</Text>;
jest.mock('#/shell/navigation/QVNavigation', () => ({ QVNavigation: () => mockText('The app') }));
jest.mock('#/account/signIn/QVOpenAppAuth', () => ({
  QVOpenAppAuth: ({ onPress }: { onPress: () => void }) => mockText('Who are you?', onPress),
}));
jest.mock('./QVApiStartUp', () => ({ QVApiStartUp: () => null }));
jest.mock('#/shell/notifications/QVNotificationManager', () => ({ QVNotificationManager: () => null }));
jest.mock('./QVTrackingPermissionPopup', () => ({ QVTrackingPermissionPopup: () => null }));
jest.mock('#/shell/links/useOpenedLinks', () => ({ useOpenedLinks: () => {} }));

const pass = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
const isCovered = () => screen.queryByTestId('splash') !== null;

async function start({ takes = 0, lock }: { takes?: number; lock?: string } = {}) {
  if (lock) await keyValue.set('bioAuthSettings', lock);
  startedStore.set(undefined);
  setTimeout(() => startedStore.set(configureStore({ reducer: rootReducer }) as never), takes);
  render(<App />);
  await pass(0);
}

beforeEach(() => {
  jest.useFakeTimers();
});
afterEach(async () => {
  Constants.forcePregnancy = false;
  await keyValue.remove('bioAuthSettings');
  jest.useRealTimers();
});

test.each`
  edition        | video       | takes   | end
  ${'main'}      | ${1500}     | ${100}  | ${1500}
  ${'main'}      | ${Infinity} | ${100}  | ${4000}
  ${'pregnancy'} | ${Infinity} | ${100}  | ${6000}
  ${'main'}      | ${1500}     | ${5000} | ${5050}
`('$edition: a video of $video ms over a start of $takes ms goes at $end ms', async (row) => {
  Constants.forcePregnancy = row.edition === 'pregnancy';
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
  expect(screen.getByText('The app')).toBeVisible();
});

test('a locked app shows nothing until its owner is known', async () => {
  await start({ lock: '{"active":true}' });
  expect(screen.queryByText('Who are you?')).toBeNull();
  await pass(4000);
  expect(screen.queryByText('The app')).toBeNull();
  fireEvent.press(screen.getByText('Who are you?'));
  expect(screen.queryByText('Who are you?')).toBeNull();
  expect(screen.getByText('The app')).toBeVisible();
});

test.each([undefined, '{"active":false}', '{'])('the lock setting %s locks nothing', async (lock) => {
  await start({ lock });
  await pass(4000);
  expect(screen.queryByText('Who are you?')).toBeNull();
  expect(screen.getByText('The app')).toBeVisible();
});
