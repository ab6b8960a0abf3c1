import { act, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { goBack, navigate } from '#/core/navigation';
import { pass } from '#/testing/app';
import { press, showScreen } from '#/testing/screen';
import { endAlarms, showAlarm } from './alarms';
import { showToast } from './toast';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));

const Post = () => null;

test('a toast leaves with its screen, unless the screen shows it as it closes', async () => {
  await showScreen(Post);
  act(() => showToast('Saved'));
  expect(screen.getByText('Saved')).toBeTruthy();
  act(() => navigate('QVPHRFamilyList'));
  expect(screen.queryByText('Saved')).toBeNull();

  act(() => showToast('Saved'));
  act(() => {
    showToast('Not found');
    goBack();
  });
  expect(screen.getByText('Not found')).toBeTruthy();
  act(() => goBack());
  expect(screen.queryByText('Not found')).toBeNull();
});

test('a toast waits for whoever has the phone in a pocket', async () => {
  await showScreen(Post);
  const hear = jest.spyOn(AppState, 'addEventListener');
  AppState.currentState = 'background';
  act(() => showToast('The doctor waited for you'));
  await pass(5000);
  expect(screen.queryByText('The doctor waited for you')).toBeNull();
  AppState.currentState = 'active';
  for (const [, onChange] of hear.mock.calls) onChange('active');
  await pass(0);
  expect(screen.getByText('The doctor waited for you')).toBeTruthy();
});

test('on a small phone only the first notices are in sight: the last doctor’s message and the dose that rings now', async () => {
  await showScreen(Post);
  const tell = (text: string, ofSeveral?: string, kind = 'drugReminder') =>
    act(() => showAlarm({ kind, id: text, say: () => ({ text, hour: '' }), onPress() {}, ofSeveral }));
  tell('Morning tablets', 'Were all taken?');
  tell('Afternoon tablet');
  jest.advanceTimersByTime(3_600_000);
  tell('Insulin');
  tell('Dr Rana', undefined, 'chat');
  tell('Dr Basel', undefined, 'chat');
  const shown = screen.getAllByLabelText(/^Close: /).map(({ props }) => props.accessibilityLabel);
  const inOrder = ['Dr Basel', 'Insulin', 'Afternoon tablet', 'Morning tablets', 'Dr Rana'];
  expect(shown).toEqual(inOrder.map((text) => `Close: ${text}`));
  // Further down is another, which large letters push out of sight.
  expect(screen.getByText(/^2 medicines.*Insulin/)).toBeTruthy();
  await press('Close: Insulin');
  expect(screen.getByText('Afternoon tablet')).toBeTruthy();
  act(() => {
    endAlarms('drugReminder');
    endAlarms('chat');
  });
});
