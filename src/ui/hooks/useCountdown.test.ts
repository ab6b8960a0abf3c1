import { act, renderHook } from '@testing-library/react-native';

import { useCountdown } from './useCountdown';

jest.useFakeTimers();

test('counts by the clock, ends once, and can be started anew or stopped', () => {
  const onEnd = jest.fn();
  const { result } = renderHook(() => useCountdown(onEnd));
  const seconds = () => result.current[0];
  const start = (from: number) => act(() => result.current[1](from));
  const pass = (milliseconds: number) => act(() => jest.advanceTimersByTime(milliseconds));

  start(60);
  pass(1000);
  expect(seconds()).toBe(59);
  start(90);
  pass(2000);
  expect(seconds()).toBe(88);

  // In the background the phone keeps the time, but not the timers.
  const awake = performance.now.bind(performance);
  jest.spyOn(performance, 'now').mockImplementation(() => awake() + 80_000);
  jest.setSystemTime(0);
  pass(1000);
  expect(seconds()).toBe(7);
  pass(60_000);
  expect(seconds()).toBe(0);
  expect(onEnd).toHaveBeenCalledTimes(1);

  start(30);
  start(0);
  pass(60_000);
  expect(seconds()).toBe(0);
  expect(onEnd).toHaveBeenCalledTimes(1);
});
