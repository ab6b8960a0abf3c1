import { act, screen } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import { showScreen } from '#/testing/screen';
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

test('on a small phone only the first notice is in sight: the dose that rings now, not what was asked before', async () => {
  await showScreen(Post);
  const kind = 'drugReminder';
  const tell = (text: string, ofSeveral?: string) =>
    act(() => showAlarm({ kind, id: text, say: () => ({ text, hour: '' }), onPress() {}, ofSeveral }));
  tell('Morning tablets', 'Were all taken?');
  tell('Afternoon tablet');
  jest.advanceTimersByTime(3_600_000);
  tell('Insulin');
  const shown = screen.getAllByLabelText(/^Close: /).map(({ props }) => props.accessibilityLabel);
  expect(shown).toEqual(['Close: Insulin', 'Close: Afternoon tablet', 'Close: Morning tablets']);
  act(() => endAlarms(kind));
});
