import { act, renderHook, screen } from '@testing-library/react-native';
import { AppState, type AppStateStatus } from 'react-native';
import { Constants } from '#/core/settings/constants';
import { pass } from '#/testing/app';
import { Hosts, show } from '#/testing/screen';
import { isCalling, lock } from '#/ui/overlays/lock';
import { showToast, ToastHost } from '#/ui/overlays/toast';
import { useLock } from './useLock';

const MINUTE = 60_000;

/** A member who has set the lock leaves the app and comes back. */
async function beAway(minutes: number, clockMoves = 0): Promise<() => boolean> {
  Constants.BIO_AUTH_ACTIVE = true;
  const listen = jest.spyOn(AppState, 'addEventListener');
  const { result } = renderHook(useLock, { wrapper: Hosts });
  await pass();
  act(() => lock.set('open'));
  const change = (state: AppStateStatus) => act(() => listen.mock.calls.map(([, hear]) => hear(state)));
  await change('background');
  await pass(minutes * MINUTE);
  jest.setSystemTime(Date.now() + clockMoves * MINUTE);
  await change('active');
  return () => result.current.isCovered;
}

test.each([
  [4, 0, 'open'],
  [5, 0, 'locked'],
  [180, -179, 'locked'],
  [3, 60, 'open'],
])('after %i minutes away, with the clock moved by %i, the app is %s', async (minutes, moved, expected) => {
  await beAway(minutes, moved);
  expect(lock.get()).toBe(expected);
});

test('a call lies above the lock, whether it ran before or rings now, and the rest stays locked', async () => {
  act(() => isCalling.set(true));
  const isCovered = await beAway(6);
  const seen = [isCovered()];
  for (const isOn of [false, true]) {
    act(() => isCalling.set(isOn));
    seen.push(isCovered());
  }
  expect([seen, lock.get()]).toEqual([[false, true, false], 'locked']);
});

test.each(['left', 'locked'] as const)('no message shows while the app is %s', async (state) => {
  const texts = () => screen.queryAllByText(/Your/, { includeHiddenElements: true }).length;
  await show(<ToastHost />);
  act(() => showToast('Your doctor writes'));
  expect(texts()).toBe(1);
  act(() => lock.set(state));
  act(() => showToast('Your test is positive'));
  await pass(1000);
  expect(texts()).toBe(0);
  act(() => lock.set('open'));
  await pass(1000);
  expect(screen.getByText('Your test is positive')).toBeTruthy();
});
