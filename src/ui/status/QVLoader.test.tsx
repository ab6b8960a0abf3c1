import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';

import { QVLoader, type QVLoaderHandle } from './QVLoader';

beforeEach(() => jest.useFakeTimers());

test('follows its reference and a changed input', () => {
  const loader = createRef<QVLoaderHandle>();
  render(<QVLoader ref={loader} visible />);
  act(() => loader.current?.hide());
  screen.rerender(<QVLoader ref={loader} visible />);
  expect(screen.queryByTestId('loader')).toBeNull();

  act(() => loader.current?.show());
  screen.rerender(<QVLoader ref={loader} visible={false} />);
  expect(screen.queryByTestId('loader')).toBeNull();
});

test('offers to try again in place of the cover', () => {
  const onReload = jest.fn();
  render(<QVLoader visible reloadMode onReload={onReload} />);
  expect(screen.queryByTestId('loader')).toBeNull();
  fireEvent.press(screen.getByText('connectionFailedRetry'));
  expect(onReload).toHaveBeenCalledTimes(1);
});
