import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { QVAlertHost } from './QVAlertHost';
import { showAllResponseMessage } from './responses';

beforeEach(() => {
  jest.useFakeTimers();
  render(<QVAlertHost />);
});

test('shows what the reply says, and calls back once it is read', () => {
  const onClose = jest.fn();
  act(() => showAllResponseMessage({ msg: 'The code has expired' }, { onClose }));
  expect(screen.getByText('The code has expired')).toBeTruthy();
  act(() => jest.runOnlyPendingTimers());
  fireEvent.press(screen.getByTestId('alert_action_0'));
  expect(onClose).toHaveBeenCalledTimes(1);
});

test('stays silent when the request only lacked a sign-in', () => {
  act(() => showAllResponseMessage({ code: 704, message: 'No token' }));
  expect(screen.queryByTestId('alertTtile')).toBeNull();
});
