import { act, screen } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import { showScreen } from '#/testing/screen';
import { showToast } from './toast';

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
