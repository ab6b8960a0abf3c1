import { expect, test } from '../fixture';

const toMenu = { redirect_to: 'moreTab' };
const NOTICE = 'ExpoNotificationScheduler.scheduleNotificationAsync';

test('a drug reminder wakes the closed app, which shows a notice on Android', async ({ phone }) => {
  await phone.start();
  const data = { redirect_to: 'drugReminder', qvo_drug_reminder_id: '4503' };
  await phone.wakeBy({ data: { ...data, title: 'Panadol', body: 'حان موعد الدواء' } });

  if (phone.os === 'ios') {
    await phone.until(() => phone.told('NativeRNFBTurboMessaging.completeNotificationProcessing').length);
    expect(phone.told(NOTICE)).toEqual([]);
    return;
  }
  await phone.until(() => phone.told('HeadlessJsTaskSupport.notifyTaskFinished').length);
  const steps = phone.calls
    .map(({ operation }) => operation)
    .filter((name) => /^(dismiss|getPresented|schedule|notifyTask)/.test(name));
  expect(steps).toEqual([
    'getPresentedNotificationsAsync',
    'scheduleNotificationAsync',
    'notifyTaskFinished',
  ]);
  expect(phone.told(NOTICE)[0]?.slice(1)).toMatchObject([
    { title: '\u200FPanadol', body: '\u200Fحان موعد الدواء' },
    { channelId: 'drugReminders' },
  ]);

  const [, content] = phone.told(NOTICE)[0] ?? [];
  await phone.start();
  await phone.signInAs('sara');
  await phone.pass(1000);
  await phone.emit('onDidReceiveNotificationResponse', {
    notification: { request: { content } },
  });
  await phone.see(/غلوكوريد/);
});

test('a message in the open app is shown, and leads on when it is pressed', async ({ phone }) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.emit('rnfb_messaging_message_received', { notification: { title: 'Good news' }, data: toMenu });
  await phone.press('Good news');
  await phone.see('sara@example.com');
});

test('the notice of a relative’s medicine opens that relative’s medicines, above a form', async ({
  phone,
}) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVEditPasswordVC');
  const data = { redirect_to: 'drugReminder', qvo_drug_reminder_id: '4503' };
  await phone.emit('rnfb_messaging_message_received', { notification: { title: 'Medicine' }, data });
  await phone.press('Medicine');
  await phone.see(/غلوكوريد/);
  expect(phone.has(/ثيروكال/)).toBe(false);
});

test('a tapped message and a link start the app where they lead', async ({ phone }) => {
  const { answers } = phone.service.phone;
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.pass(2000);

  answers['opened-push'] = { title: 'Good news', data: toMenu };
  await phone.start();
  await phone.see('sara@example.com');

  answers['opened-push'] = null;
  answers['opened-link'] = { url: 'https://www.example.com/consultation/now' };
  await phone.start();
  await phone.see('hide_action');
});
