// Every screen is compiled for this file, which takes longer than a test may.
import '#/shell/navigation/featureRoutes';

import { act, render, renderHook, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { goBack, navigate } from '#/core/navigation';
import {
  clearConsultation,
  noteBooked,
  postConsultation,
  updateModalView,
  updateWhatsAppContactNumber,
} from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/utils/moments';
import { loadFeatureRoutes } from '#/shell/navigation/routes';
import { demandUpdate, useForcedUpdate } from '#/shell/start/QVForceUpdate';
import { pass, store } from '#/testing/app';
import { Phone } from '#/testing/screen';
import { endAlarms, showAlarm } from '#/ui/overlays/alarms';
import { QVRoot } from './QVRoot';

const MINUTE = 60_000;

test('a view over the whole screen keeps screen readers from what it covers', async () => {
  const homeTab = () => screen.queryByRole('tab', { name: t('tabBarHome') });
  render(<QVRoot showOpenAuth />, { wrapper: Phone });
  await pass();
  expect(homeTab()).toBeVisible();
  act(() => void store.dispatch(updateModalView(<Text>Update the app</Text>)));
  expect(screen.getByText('Update the app')).toBeVisible();
  expect(homeTab()).toBeNull();
  // A dose that falls due meanwhile is seen and in reach.
  const say = () => ({ text: 'Insulin', hour: '' });
  act(() => showAlarm({ kind: 'drugReminder', say, onPress() {}, isSilent: true }));
  expect(screen.getByRole('button', { name: 'Insulin' })).toBeVisible();
  act(() => endAlarms('drugReminder'));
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
  act(() => void store.dispatch(updateWhatsAppContactNumber('962790000000')));
  await pass();
  expect(screen.getByText(t('contact_using_whatapp'))).toBeVisible();
});

test('a forced update waits for a booked doctor who may call before it is done', async () => {
  const scheduled_to = momentOf(new Date(Date.now() + 40 * MINUTE));
  store.dispatch(noteBooked({ consultation_id: 6, status: 'scheduled', scheduled_to }));
  demandUpdate();
  const { result } = renderHook(useForcedUpdate, { wrapper: Phone });
  expect(result.current).not.toBeNull();
  await pass(11 * MINUTE);
  expect(result.current).toBeNull();
});
