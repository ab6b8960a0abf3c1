import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { Constants } from '#/core/settings/constants';
import { QVButton } from './QVButton';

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

test('shows a spinner in place of its label and takes no press while it loads', () => {
  const onPress = jest.fn();
  render(<QVButton label="Go" onPress={onPress} loading />);
  expect(screen.queryByText('Go')).toBeNull();
  press();
  expect(onPress).not.toHaveBeenCalled();
});

test('is found by the key of its text and read by the text itself', () => {
  Constants.reverseLanguage = { إرسال: 'send' };
  render(<QVButton label="إرسال" />);
  expect(screen.getByTestId('btn_send').props.accessibilityLabel).toBe('إرسال');
  expect(screen.getByTestId('send')).toHaveTextContent('إرسال');
});
