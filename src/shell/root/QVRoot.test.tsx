// Every screen is compiled for this file, which takes longer than a test may.
import '#/shell/navigation/featureRoutes';

import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { goBack, navigate } from '#/core/navigation';
import { clearConsultation, postConsultation, updateModalView } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { loadFeatureRoutes } from '#/shell/navigation/routes';
import { demandUpdate } from '#/shell/start/QVForceUpdate';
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

test('a forced update waits for the doctor and for what is half-written, and comes back after them', async () => {
  const seesUpdate = () => screen.queryByText(t('pleaseUpdate')) !== null;
  const request = { id: 5, medium: 'Chat', reached: 'sent' } as const;
  render(<QVRoot showOpenAuth />, { wrapper: Phone });
  await pass();
  await act(loadFeatureRoutes);
  act(() => navigate('QVChangeLanguageVC'));
  act(() => demandUpdate('https://example.com/new'));
  await pass();
  const seen = [seesUpdate()];
  act(goBack);
  await pass();
  seen.push(seesUpdate());
  act(() => void store.dispatch(postConsultation(request)));
  await pass();
  seen.push(seesUpdate());
  act(() => void store.dispatch(clearConsultation()));
  await pass();
  seen.push(seesUpdate());
  expect(seen).toEqual([false, true, false, true]);
});
