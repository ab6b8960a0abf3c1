/*
 * Delivers messages to the app in each state it can be in and checks what is shown and where it
 * leads. A closed or resting app is woken with wakeBy, an open one gets the event of a received
 * message, and a tap is either the event of a notice's response or an answer waiting at the next
 * start. Most messages carry a redirect in their data, which decides the screen that opens. The
 * last test asks instead whether the phone may show notices at all.
 */
import { text } from '../../local/reply';
import { expect, test } from '../fixture';
import { pickDate } from '../rig/datePicker';

const toMenu = { redirect_to: 'moreTab' };
const NOTICE = 'ExpoNotificationScheduler.scheduleNotificationAsync';

test('a drug reminder wakes the closed app, which shows a notice on Android', async ({ phone }) => {
  await phone.start();
  const data = { redirect_to: 'drugReminder', qvo_drug_reminder_id: '4503' };
  await phone.wakeBy({ data: { ...data, title: 'Panadol', body: 'حان موعد الدواء' } });

  // On iOS the app only reports that it is done and schedules no notice of its own. The rest of
  // this test is for Android.
  if (phone.os === 'ios') {
    await phone.until(() => phone.told('NativeRNFBTurboMessaging.completeNotificationProcessing').length);
    expect(phone.told(NOTICE)).toEqual([]);
    return;
  }
  await phone.until(() => phone.told('HeadlessJsTaskSupport.notifyTaskFinished').length);
  // Keeps only the operations on notices and the end of the background task, in the order they
  // were called. The notice has to be scheduled before the task is reported as finished, since
  // Android may stop the process after that. A notice dismissed in between would break the
  // equality as well.
  const steps = phone.calls
    .map(({ operation }) => operation)
    .filter((name) => /^(dismiss|getPresented|schedule|notifyTask)/.test(name));
  expect(steps).toEqual([
    'getPresentedNotificationsAsync',
    'scheduleNotificationAsync',
    'notifyTaskFinished',
  ]);
  // The first argument is left out of the comparison. Both texts must begin with a right-to-left
  // mark, so that a title in Latin letters such as Panadol is also laid out from the right.
  expect(phone.told(NOTICE)[0]?.slice(1)).toMatchObject([
    { title: '\u200FPanadol', body: '\u200Fحان موعد الدواء' },
    { channelId: 'drugReminders' },
  ]);

  // The tap hands back the very content that the app scheduled, so the redirect must have survived
  // inside the notice to lead to the medicine.
  const [, content] = phone.told(NOTICE)[0] ?? [];
  await phone.start();
  await phone.signInAs('sara');
  await phone.pass(1000);
  await phone.emit('onDidReceiveNotificationResponse', {
    notification: { request: { content } },
  });
  await phone.see(/غلوكوريد/);
});

test('who comes back soon after a message finds what it tells of', async ({ phone }) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.open('QVNotificationCenter');
  await phone.see('Five habits that keep blood sugar steady');

  await phone.emit('appStateDidChange', { app_state: 'background' });
  const { notifications } = phone.service.world;
  const news = { _id: '109999', message: text('تغيّر موعدك', 'Your visit was moved'), seen: false };
  // Added only after the list was shown, as a copy of the newest entry with its own id and text.
  // It can appear only if the app loads the list again on its return.
  notifications.unshift({ ...notifications[0], ...news } as (typeof notifications)[number]);
  await phone.wakeBy({ data: { title: 'Your visit was moved' } }, false);
  await phone.emit('appStateDidChange', { app_state: 'active' });
  await phone.see('Your visit was moved');
});

test('a message in the open app is shown, and leads on when it is pressed', async ({ phone }) => {
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.emit('rnfb_messaging_message_received', { notification: { title: 'Good news' }, data: toMenu });
  // The message is shown inside the app and is pressed by its title.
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
  // Without this, a list that mixes in medicines of somebody else would pass too.
  expect(phone.has(/ثيروكال/)).toBe(false);
});

test('a tapped message and a link start the app where they lead', async ({ phone }) => {
  const { answers } = phone.service.phone;
  await phone.start({ language: 'en' });
  await phone.signInAs('sara');
  await phone.pass(2000);

  // Set before the start, because the app asks for what opened it while it starts.
  answers['opened-push'] = { title: 'Good news', data: toMenu };
  await phone.start();
  await phone.see('sara@example.com');

  // Taken back, so that the link alone decides where the second start leads.
  answers['opened-push'] = null;
  answers['opened-link'] = { url: 'https://www.example.com/consultation/now' };
  await phone.start();
  await phone.see('hide_action');
});

test('whoever sets an alarm is asked for notices that are heard, and told when there are none', async ({
  phone,
}) => {
  // The answer is read anew at each request, so the assignment further down changes what the app
  // is told the second time.
  let answer: object = { status: 'undetermined', ios: { status: 3 } };
  phone.answer('ExpoNotificationPermissionsModule.requestPermissionsAsync', async () => answer);
  await phone.start({ language: 'en', hasVendorFiles: true });
  await phone.signInAs('sara');
  // Fills in a daily medicine at 08:00 with a quantity of 1. It stops after the alarm is added, as
  // what follows depends on the permission.
  const add = async (name: string) => {
    await phone.open('QVDrugsAddEdit', { mode: 'add' });
    await phone.type('drugName', name);
    await phone.press('frequency');
    await phone.press('Daily');
    await pickDate(phone, 'time_0', '08:00');
    await phone.press('quantity_0');
    await phone.press('1');
    await phone.press('Add alarm');
  };
  await add('Warfarin');
  await phone.see('Everything is saved, but this phone will stay silent');
  await phone.press('Settings');
  answer = { status: 'granted', granted: true };
  await add('Folina');
  await phone.see('Added');
});
