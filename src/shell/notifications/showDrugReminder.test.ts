import { QVBridge } from '#/bridge/QVBridge';
import { push } from '#/platform/push';
import { showDrugReminder } from './showDrugReminder';

jest.mock('#/bridge/QVBridge', () => ({ QVBridge: {} }));
jest.mock('#/platform/device', () => ({ device: { os: 'android' } }));
jest.mock('#/platform/language', () => ({ isRTL: () => true }));
jest.mock('#/platform/push', () => ({ push: { removeDelivered: jest.fn() } }));

const reminder = { notificationType: 'drugReminder', title: 'دواؤك', body: 'حبة واحدة' };

test.each([
  ['a drug reminder becomes a notice of the app', reminder, true, 1],
  ['other messages stay as they are', { notificationType: 'article' }, true, 0],
  ['without the notice the delivered messages stay', reminder, false, 0],
])('%s', async (_, data, canNotify, times) => {
  const notify = jest.fn();
  QVBridge.sendDrugReminderNotification = canNotify ? notify : undefined;
  await showDrugReminder({ data });
  expect(push.removeDelivered).toHaveBeenCalledTimes(times);
  expect(notify.mock.calls).toEqual(times ? [['دواؤك', 'حبة واحدة', true]] : []);
});
