/*
 * Checks how headers and pages behave while alarm notices lie over them: the room they make, where
 * the notices begin, touches that come too early, and what stays beside a keyboard. Layout, time
 * and keyboard height are fed in by hand, since no native side reports them here.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';

import { onKeyboardHeight } from '#/platform/views/keyboard';
import { pass, signIn } from '#/testing/app';
import { show } from '#/testing/screen';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVConsultationTemplate } from '#/ui/frame/QVConsultationTemplate';
import { TitleBar } from '#/ui/frame/TitleBar';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { QVHomeHeader } from './QVHomeHeader';

// Replaces the sound with a loop that does nothing and returns a function to stop it.
jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

// The rest of the module stays real. The mock records the listeners it is given, and the keyboard
// test calls them itself.
jest.mock('#/platform/views/keyboard', () => ({
  ...jest.requireActual('#/platform/views/keyboard'),
  onKeyboardHeight: jest.fn(() => () => {}),
}));

/** What the header leaves free below it, or in its own band. */
const room = () =>
  screen
    .getAllByTestId(/header|home_band/, { includeHiddenElements: true })
    .map(({ props }) => StyleSheet.flatten(props.style))
    .reduce((sum, { paddingBottom = 0, marginBottom = 0 }) => sum + paddingBottom + marginBottom, 0);

test.each([
  ['the home', <QVHomeHeader key="home" isShort />],
  ['a form', <TitleBar key="bar" title="Weight" />],
  ['a question on the way to a doctor', <QVConsultationTemplate key="step" />],
])('%s makes room for the notices, and comes back up when those are gone', async (_, page) => {
  await signIn();
  await show(page);
  // Compared as a difference, because each header has its own spacing to begin with.
  const before = room();
  act(() => showAlarm({ kind: 'dose', say: () => ({ text: 'Folina' }), onPress() {} }));
  // The room follows the measured height of the notices, so the test has to report one.
  fireEvent(screen.getByTestId('alarm_notices'), 'layout', { nativeEvent: { layout: { height: 90 } } });
  expect(room()).toBeGreaterThan(before + 90);
  act(() => endAlarms('dose'));
  expect(room()).toBe(before);
});

test('the notices begin below all that a header says', async () => {
  await signIn();
  await show(<QVHomeHeader />);
  act(() => showAlarm({ kind: 'dose', say: () => ({ text: 'Folina' }), onPress() {} }));
  const top = () => StyleSheet.flatten(screen.getByTestId('alarm_notices').props.style).top;
  const grow = (height: number) =>
    fireEvent(screen.getByTestId('home_greeting'), 'layout', { nativeEvent: { layout: { height } } });
  const usual = top();
  grow(100);
  // The usual greeting is 56 high, so one of 100 moves the notices down by 100 - 56 = 44.
  expect(top()).toBe(usual + 44);
  grow(56);
  expect(top()).toBe(usual);
});

test('who touches the page as a notice moves it answers nothing there', async () => {
  const answer = jest.fn();
  await signIn();
  await show(<Pressable accessibilityLabel="Yes" onPress={answer} />);
  const touch = () =>
    fireEvent.press(screen.getByLabelText('Yes'), { nativeEvent: { pageX: 99, pageY: 99 } });
  // Lets the page settle first. A press 300 ms after the notice is swallowed, and the same press
  // at 900 ms gets through.
  await pass(1000);
  act(() => showAlarm({ kind: 'dose', say: () => ({ text: 'Folina' }), onPress() {} }));
  await pass(300);
  touch();
  expect(answer).not.toHaveBeenCalled();
  await pass(600);
  touch();
  expect(answer).toHaveBeenCalled();
});

test('beside a keyboard only the words of a doctor stay in sight', async () => {
  await signIn();
  await show();
  for (const kind of ['drugReminder', 'chat'])
    act(() => showAlarm({ kind, say: () => ({ text: kind }), onPress() {} }));
  // Plays the keyboard by calling each recorded listener with a height, where 0 means that it has
  // closed.
  const typeAt = (height: number) =>
    act(() => {
      for (const [listener] of jest.mocked(onKeyboardHeight).mock.calls) listener(height);
    });
  typeAt(250);
  // The reminder gives way while the chat notice stays. Once the height is 0 the reminder is back,
  // so it was hidden and not ended.
  expect([screen.queryByText('drugReminder'), screen.queryByText('chat')]).toEqual([null, expect.anything()]);
  typeAt(0);
  expect(screen.getByText('drugReminder')).toBeVisible();
});
