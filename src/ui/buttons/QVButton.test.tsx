import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { View } from 'react-native';

import { Constants } from '#/core/settings/constants';
import { QVButton, type QVButtonHandle } from './QVButton';

beforeEach(() => jest.useFakeTimers());

const press = () => fireEvent.press(screen.getByRole('button'));
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));

test('takes one press in 200 ms, and a press while it is disabled counts too', () => {
  const onPress = jest.fn();
  render(<QVButton label="Go" onPress={onPress} />);
  press();
  wait(150);
  press();
  expect(onPress).toHaveBeenCalledTimes(1);
  wait(100);
  press();
  expect(onPress).toHaveBeenCalledTimes(2);

  wait(250);
  screen.rerender(<QVButton label="Go" onPress={onPress} disabled />);
  press();
  screen.rerender(<QVButton label="Go" onPress={onPress} />);
  wait(100);
  press();
  expect(onPress).toHaveBeenCalledTimes(2);
});

test('shows a spinner in place of its label and does nothing while it loads', () => {
  const onPress = jest.fn();
  const button = createRef<QVButtonHandle>();
  render(<QVButton ref={button} label="Go" onPress={onPress} />);
  act(() => button.current?.startLoading());
  expect(screen.queryByText('Go')).toBeNull();
  press();
  wait(250);
  act(() => button.current?.stopLoading());
  expect(onPress).not.toHaveBeenCalled();
  press();
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('takes no press while its `loading` input is set', () => {
  const onPress = jest.fn();
  render(<QVButton label="Go" onPress={onPress} loading />);
  expect(screen.queryByText('Go')).toBeNull();
  press();
  expect(onPress).not.toHaveBeenCalled();
});

test('keeps spinning when it is only drawn anew, and comes back alive when it was away', () => {
  const onPress = jest.fn();
  const button = createRef<QVButtonHandle>();
  const at = (place?: string) => (
    <View>{place && <QVButton key={place} ref={button} label="Go" onPress={onPress} />}</View>
  );
  render(at('in the form'));
  act(() => button.current?.startLoading());
  screen.rerender(at('above the keyboard'));
  screen.rerender(at('in the form'));
  expect(screen.queryByText('Go')).toBeNull();

  screen.rerender(at());
  screen.rerender(at('in the form'));
  press();
  expect(onPress).toHaveBeenCalledTimes(1);
});

test('is found by the key of its text and read by the text itself', () => {
  Constants.reverseLanguage = { إرسال: 'send' };
  render(<QVButton label="إرسال" />);
  expect(screen.getByTestId('btn_send').props.accessibilityLabel).toBe('إرسال');
  expect(screen.getByTestId('send')).toHaveTextContent('إرسال');
});
