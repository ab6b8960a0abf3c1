// Every screen is compiled for this file, which takes longer than a test may.
import '#/shell/navigation/featureRoutes';

import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { updateModalView } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { pass, store } from '#/testing/app';
import { Phone } from '#/testing/screen';
import { QVRoot } from './QVRoot';

test('a view over the whole screen keeps screen readers from what it covers', async () => {
  const homeTab = () => screen.queryByRole('tab', { name: t('tabBarHome') });
  render(<QVRoot showOpenAuth />, { wrapper: Phone });
  await pass();
  expect(homeTab()).toBeVisible();
  act(() => void store.dispatch(updateModalView(<Text>Update the app</Text>)));
  expect(screen.getByText('Update the app')).toBeVisible();
  expect(homeTab()).toBeNull();
  act(() => void store.dispatch(updateModalView(null)));
  expect(homeTab()).toBeVisible();
});
