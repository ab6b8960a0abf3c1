import { saveJWT } from '#/core/session/tokens';
import { keepReminders, updateUserInfo } from '#/core/store/actions';
import { initReduxStore } from '#/core/store/store';
import * as cipher from '#/platform/cipher';
import { device } from '#/platform/device';
import { notices } from '#/platform/notices';
import { push } from '#/platform/vendors/push';
import { pass, tokenPair } from '#/testing/app';
import { network } from '#/testing/network';
import { runApp } from './runApp';

jest.mock('expo', () => ({ ...jest.requireActual('expo'), registerRootComponent: jest.fn() }));
jest.mock('#/platform/vendors/remoteConfig', () => ({ fetchRemoteConfig: () => new Promise(() => {}) }));

test('a dose that rings while the app is closed says whose it is, also on a slow phone', async () => {
  network.answer('GET notifications', []);
  const lastRun = initReduxStore();
  await lastRun.restored;
  await saveJWT(tokenPair());
  const phrs = ['Sara', 'Mahmoud'].map((name, place) => ({ phr_id: place + 1, name }));
  lastRun.store.dispatch(updateUserInfo({ userId: 7, member_id: 7, phrs }));
  const all = [{ qvo_drug_reminder_id: 4, phr_id: 2, name: 'Glucorid' }];
  lastRun.store.dispatch(keepReminders({ all, readAt: Date.now() }));
  await pass(1000);
  const { unseal } = cipher;
  jest.spyOn(cipher, 'unseal').mockImplementation(async (...sealed) => {
    await new Promise((resolve) => setTimeout(resolve, 300));
    return unseal(...sealed);
  });
  jest.replaceProperty(device, 'os', 'android');
  const show = jest.spyOn(notices, 'show').mockResolvedValue();
  const receive = jest.spyOn(push, 'handleInBackground');

  runApp();
  // The second was set on another phone.
  network.answer('GET drug-reminders', [...all, { qvo_drug_reminder_id: 5, phr_id: 1, name: 'Folina' }]);
  for (const [id, whose] of [
    ['4', 'Mahmoud'],
    ['5', 'Sara'],
  ]) {
    const data = { notificationType: 'drugReminder', qvo_drug_reminder_id: `${id}`, title: 'Medicine' };
    receive.mock.lastCall?.[0]({ data });
    await pass(5000);
    expect(show.mock.lastCall?.[1].title).toContain(`${whose} · Medicine`);
  }
});
