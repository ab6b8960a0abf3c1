import { act, renderHook } from '@testing-library/react-native';

import { useAction } from './useAction';

test('runs once for two presses in one moment, and again when that is over', async () => {
  let finish = () => {};
  const save = jest.fn(
    (_: string) =>
      new Promise<void>((resolve) => {
        finish = resolve;
      }),
  );
  const { result } = renderHook(() => useAction(save));
  const [run] = result.current;
  act(() => void [run('first'), run('second')]);
  expect(result.current[1]).toBe(true);

  await act(async () => finish());
  expect(result.current[1]).toBe(false);
  act(() => void run('third'));
  expect(save.mock.calls).toEqual([['first'], ['third']]);
});

test('is free again after an action that throws, and does not hide the error', async () => {
  const { result } = renderHook(() =>
    useAction(() => {
      throw new Error('broken');
    }),
  );
  await act(() => expect(result.current[0]()).rejects.toThrow('broken'));
  await act(() => expect(result.current[0]()).rejects.toThrow('broken'));
  expect(result.current[1]).toBe(false);
});
