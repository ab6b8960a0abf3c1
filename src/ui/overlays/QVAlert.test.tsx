/*
 * Tests the alert from outside: `QVAlert` opens it, the mounted host draws it, and presses on the
 * screen answer it. Fake timers move the animation, so each expectation holds for a known moment
 * of opening or closing. The alert's state lives in a module and not in the host, but mounting the
 * host for each test sets it back.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Animated, Text } from 'react-native';

import { onBackButton } from '#/platform/backButton';
import { lock } from './lock';
import { QVAlert } from './QVAlert';
import { QVAlertHost } from './QVAlertHost';

// The mock remembers the handler it was given, so a test can press the back button by calling it.
jest.mock('#/platform/backButton', () => ({ onBackButton: jest.fn(() => () => {}) }));

// The test double of native animations ends them at once.
const { timing } = Animated;
// `timing` was taken out before the spy is set; calling `Animated.timing` in here would call the
// mock itself without end.
jest
  .spyOn(Animated, 'timing')
  .mockImplementation((value, how) => timing(value, { ...how, useNativeDriver: false }));

/**
 * Has to equal the host's own constant. The tests look 50 ms before the end and 50 ms after it, at
 * 250 and 350.
 */
const ANIMATION_MS = 300;
const pass = (time: number) => act(() => jest.advanceTimersByTime(time));
const show = (options: Parameters<typeof QVAlert.show>[0]) => act(() => QVAlert.show(options));

beforeEach(() => {
  jest.useFakeTimers();
  // Comes before any `show`, which does nothing while no host is mounted.
  render(<QVAlertHost />);
});

test('does not open without a title, a body or a header view, and leaves an open alert as it is', () => {
  // The blank title is trimmed to nothing and the null body becomes an empty text, so there is
  // nothing to show.
  show({ title: ' ', body: null, buttons: [{ label: 'Yes' }] });
  expect(screen.queryByTestId('alert_action_0')).toBeNull();

  show({ headerComponent: <Text>Wait</Text> });
  show({});
  expect(screen.getByText('Wait')).toBeTruthy();
  expect(screen.getByTestId('alert_action_label_0')).toHaveTextContent('OK');
});

test('counts as showing from the end of its opening to the end of its closing', () => {
  show({ title: 'First' });
  pass(ANIMATION_MS - 50);
  expect(QVAlert.isShowing()).toBe(false);
  pass(100);
  expect(QVAlert.isShowing()).toBe(true);

  // The default OK button calls `close`, which only starts the closing; the text leaves the screen
  // when the animation has ended.
  fireEvent.press(screen.getByTestId('alert_action_0'));
  pass(ANIMATION_MS - 50);
  expect(QVAlert.isShowing()).toBe(true);
  pass(100);
  expect(QVAlert.isShowing()).toBe(false);
  expect(screen.queryByText('First')).toBeNull();
});

test('who has said no can’t say yes any more while the alert closes', () => {
  const agree = jest.fn();
  show({
    title: 'Delete?',
    buttons: [
      { label: 'Yes', action: agree },
      { label: 'No', action: (close) => close() },
    ],
  });
  pass(1000);
  fireEvent.press(screen.getByTestId('alert_action_1'));
  pass(ANIMATION_MS - 50);
  // At 250 ms of the closing the layer is `box-only`, so the press does not reach the button.
  fireEvent.press(screen.getByTestId('alert_action_0'));
  expect(agree).not.toHaveBeenCalled();
});

test('shows the alert that a closing one opens, and never calls the actions of a replaced one', () => {
  const replaced = jest.fn();
  show({ title: 'First', buttons: [{ label: 'Yes', action: replaced }] });
  show({
    title: 'Second',
    buttons: [
      {
        label: 'Next',
        // `close` and `show` run within one press, so the state ends up open again with the third
        // alert, and no closing may remove it.
        action(close) {
          close();
          QVAlert.show({ title: 'Third' });
        },
      },
    ],
  });
  pass(400);
  fireEvent.press(screen.getByTestId('alert_action_0'));
  pass(400);
  expect(screen.getByText('Third')).toBeTruthy();
  expect(QVAlert.isShowing()).toBe(true);
  expect(replaced).not.toHaveBeenCalled();
});

test('an action that does not close the alert leaves it open; the back button closes it', () => {
  show({ title: 'First', buttons: [{ label: 'Check', action: () => {} }] });
  pass(400);
  fireEvent.press(screen.getByTestId('alert_action_0'));
  pass(400);
  expect(QVAlert.isShowing()).toBe(true);

  const pressBack = jest.mocked(onBackButton).mock.lastCall?.[0];
  // The handler returns true to say that the press was dealt with.
  act(() => expect(pressBack?.()).toBe(true));
  pass(400);
  expect(QVAlert.isShowing()).toBe(false);
});

test('waits under the lock, which shows only its own', () => {
  act(() => lock.set('locked'));
  show({ title: 'Your test is positive' });
  // The opening runs to its end while the lock hides the alert. That is why it is visible as soon
  // as the lock opens, with no more time passing.
  pass(2 * ANIMATION_MS);
  expect(screen.queryByText('Your test is positive')).toBeNull();
  act(() => lock.set('open'));
  expect(screen.getByText('Your test is positive')).toBeVisible();

  act(() => lock.set('locked'));
  show({ title: 'Allow face recognition', isAboveLock: true });
  expect(screen.getByText('Allow face recognition')).toBeVisible();
  act(() => lock.set('unread'));
});
