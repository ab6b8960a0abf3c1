import { act, fireEvent, renderHook, screen } from '@testing-library/react-native';
import dayjs from 'dayjs';
import { AppState } from 'react-native';
import { getAppointments } from '#/core/endpoints';
import { navigate, popToTop } from '#/core/navigation';
import { begunHere } from '#/core/session/begunHere';
import { loginAction, logoutAction } from '#/core/session/session';
import { Constants } from '#/core/settings/constants';
import { keepLastPregnancy, keepReminders } from '#/core/store/actions';
import { isoDay, timeOfDay, weekdayName } from '#/core/utils/dates';
import * as language from '#/platform/language';
import { playLoop } from '#/platform/media/callAudio';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { missedZone } from '#/platform/timeZone';
import { type PushMessage, push } from '#/platform/vendors/push';
import { endOf, keepAnswer } from '#/reminders/answers';
import { entryOf } from '#/reminders/drugs/drugEntry';
import { QVPhrDrugs } from '#/reminders/drugs/QVPhrDrugs';
import { addReminder } from '#/reminders/drugs/saveReminder';
import { QVLactationAlarms } from '#/reminders/lactation/QVLactationAlarms';
import { handOn, openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { network, offline, status } from '#/testing/network';
import { alertText, Hosts, press, show, showScreen } from '#/testing/screen';
import { useReply } from '#/ui/hooks/useReply';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { QVNotificationManager } from './QVNotificationManager';

jest.mock('#/platform/vendors/push', () => ({
  push: {
    initial: jest.fn(),
    register: () => () => {},
    onMessage: jest.fn(),
    onTap: jest.fn(),
    deleteToken: async () => {},
  },
}));
jest.mock('#/platform/timeZone', () => ({ missedZone: jest.fn() }));
jest.mock('#/platform/media/callAudio', () => ({ playLoop: jest.fn(() => () => {}) }));
jest.mock('#/platform/notices', () => ({
  notices: { remove: () => {}, onTap: () => () => {}, shownAt: () => {} },
}));

/** A message opens its screen after this long. */
const ROUTING = 2000;

/** Starts the app with the message that opened it and these screens, and plays the phone from then on. */
async function start(opened: PushMessage | null = null, screens: string[] = []) {
  let arrives = (_: PushMessage) => {};
  let isTapped = arrives;
  jest.mocked(push.initial).mockResolvedValue(opened);
  jest.mocked(push.onMessage).mockImplementation((listener) => {
    arrives = listener;
    return () => {};
  });
  jest.mocked(push.onTap).mockImplementation((listener) => {
    isTapped = listener;
    return () => {};
  });
  for (const name of screens) Constants.navigator?.dispatch({ type: 'PUSH', payload: { name } });
  await show(<QVNotificationManager />);
  await pass(500);
  const comes = async (message: PushMessage) => {
    act(() => arrives(message));
    await pass(500);
  };
  return { comes, isTapped };
}

test('the message that opened the app and those tapped later are routed with their texts', async () => {
  await signIn();
  const { isTapped } = await start({ title: 'A', data: { redirect_to: 'article', redirect_id: '4' } });
  await pass(ROUTING);
  expect(openScreens()).toMatchObject([{ name: 'QVArticleDetailsVC', params: { contentId: '4' } }]);
  isTapped({ title: 'B', body: 'C', data: { redirect_to: 'scheduled_consultation', title: 'Own' } });
  await pass(200);
  expect(alertText()).toBe('Own\nC');
  const notice = { title: 'At nine', body: 'Tomorrow', data: { redirect_to: 'scheduled_consultation' } };
  isTapped({ ...notice, sentAt: Date.now() - 24 * 3_600_000 });
  await pass(ROUTING);
  expect(alertText()).toMatch(/^At nine\n\w+\s\d+\s\w+\nTomorrow$/);
});

test.each([
  ['what the phone would show', { title: 'A', body: 'B', data: { title: 'Own' } }, 'A. B'],
  ['its own title', { data: { title: 'Own', message: 'M' } }, 'Own'],
  ['its message', { data: { message: 'M' } }, 'M'],
])('a message in the open app shows %s, and opens when pressed', async (_, message, text) => {
  const { comes } = await start(null, ['QVNewChat']);
  await comes({
    ...message,
    data: { ...message.data, redirect_to: 'article', redirect_id: '4' },
  } as PushMessage);
  fireEvent.press(screen.getByLabelText(text));
  // Nobody presses a second time, or goes on to something else meanwhile.
  await pass(200);
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVArticleDetailsVC', params: { contentId: '4' } });
});

test.each([
  ['a loss', { miscarriage: 1 }],
  ['a birth whose child is not there any more', { childbirth: 'normal' }],
] as const)('after %s no message tells of the size of the baby', async (_, last) => {
  await signIn();
  store.dispatch(keepLastPregnancy(last));
  const { comes } = await start();
  await comes({ title: 'Your baby in week 25', data: { redirect_to: 'week_advice' } });
  expect(screen.queryByLabelText(/Your baby/)).toBeNull();
  await comes({ title: 'An article', data: { redirect_to: 'article', redirect_id: '4' } });
  expect(screen.getByLabelText('An article')).toBeOnTheScreen();
});

test.each([
  [{ sendbird: '{}' }, 'QVNewChat', 0],
  [{ notificationType: 'rocket_chat_msg' }, 'QVNewChat', 0],
  [{ sendbird: '{}' }, 'QVOfflineChatList', 1],
  [{ redirect_to: 'answer' }, 'QVProfileVC', 2],
  [{ redirect_to: 'reject_scheduled_consultation' }, 'QVProfileVC', 2],
  [{ redirect_to: 'term' }, 'QVProfileVC', 0],
])('of two messages %j over %s, %i still stand there after a minute', async (data, top, left) => {
  await signIn();
  const { comes } = await start(null, [top]);
  for (const message of ['How are you?', 'Is the fever down?']) await comes({ data: { ...data, message } });
  await pass(60_000);
  expect(screen.queryAllByTestId('alarm_notice')).toHaveLength(left);
  await handOn();
});

test('two doctors who write have a notice each, which leads to their own chat', async () => {
  await signIn({
    phrs: [
      { phr_id: 1, name: 'Zaid' },
      { phr_id: 2, name: 'Maryam' },
    ],
  });
  for (const [id, phr_id] of [
    [11, 1],
    [12, 1],
    [13, 2],
    [14, 1],
  ])
    network.answer(`GET consultations/${id}`, { consultation_id: id, phr_id });
  network.answer('GET cdm-user', [{ phr_id: 2, chatService: { group_id: 'CDM_42' } }]);
  const { comes } = await start();
  const writes = (name: string, chat: string) =>
    comes({
      data: { message: 'Hello', sendbird: JSON.stringify({ channel: { name: chat }, sender: { name } }) },
    });
  await writes('Dr Rami', '11');
  await writes('Dr Rami', '11');
  await writes('Dr Huda', '12');
  // About another patient.
  await writes('Dr Huda', '13');
  expect(screen.getAllByText(/Dr/)).toHaveLength(3);
  expect(screen.getAllByText(/Maryam · New message/)).toHaveLength(1);
  await press(screen.getByLabelText(/Dr Rami/).props.accessibilityLabel);
  await pass(ROUTING);
  expect(openScreens().at(-1)).toMatchObject({ params: { offlineChat: { consultation_id: '11' } } });
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(2);
  // Beside the chat that is open.
  await writes('Dr Rami', '11');
  await writes('Dr Sami', '14');
  await writes('A case manager', 'CDM_42');
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(4);
  expect(screen.getAllByText(/Maryam · New message/)).toHaveLength(2);
  await pass(60_000);
  await handOn();
});

test('a message about a child who was taken out of the family does not show', async () => {
  await signIn({ phrs: [{ phr_id: 3, phr_relation_type_id: 6 }] });
  const { comes } = await start();
  for (const [title, phr_id] of [
    ['Maryam is five months old', '2'],
    ['Zaid is five months old', '3'],
  ] as const)
    await comes({ title, data: { redirect_to: 'phrAgeChangeNotification', phr_id } });
  expect(screen.queryByLabelText(/Maryam/)).toBeNull();
  expect(screen.getByLabelText(/Zaid/)).toBeOnTheScreen();
});

test('two alarms of one hour are heard, and stay on all screens until each was read', async () => {
  await signIn({ phrs: [{ phr_id: 3, phr_relation_type_id: 1, name: 'Mahmoud Salem' }] });
  const reminder = { qvo_drug_reminder_id: 2, phr_id: 3, name: 'Glucorid', frequency: 'daily' };
  store.dispatch(keepReminders({ all: [reminder], readAt: 0 }));
  network.answer('GET drug-reminders', [reminder]);
  const { comes } = await start();
  for (const [place, title] of ['Folina', 'Glucorid'].entries())
    await comes({ title, data: { notificationType: 'drugReminder', qvo_drug_reminder_id: `${place + 1}` } });
  await comes({ title: 'A new article', data: { redirect_to: 'article' } });
  expect(playLoop).toHaveBeenCalledTimes(1);
  await pass(3_660_000);
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(2);

  // By now nobody is told that it is time.
  fireEvent.press(screen.getByLabelText(/^Mahmoud · Glucorid\. Was this dose taken.*\d/));
  await pass(ROUTING);
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVPhrDrugs', params: { reminderId: '2' } });
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(1);
  fireEvent.press(screen.getByLabelText('Close: Folina'));
  expect(screen.queryByTestId('alarm_notice')).toBeNull();
});

test('two parents take one medicine at one hour, and the alarms were set on another phone: each is called', async () => {
  const names = ['Mahmoud Salem', 'Huda Salem'];
  await signIn({ phrs: names.map((name, place) => ({ phr_id: place + 3, phr_relation_type_id: 1, name })) });
  const alarms = names.map((_, place) => ({
    ...{ qvo_drug_reminder_id: place + 1, phr_id: place + 3, name: 'Concor', frequency: 'daily' },
    drugReminderTimes: [],
  }));
  network.answer('GET drug-reminders', alarms);
  const { comes } = await start();
  for (const id of ['1', '2'])
    await comes({ title: 'Concor', data: { notificationType: 'drugReminder', qvo_drug_reminder_id: id } });
  expect(screen.getByLabelText(/^Mahmoud · Concor/)).toBeOnTheScreen();
  expect(screen.getByLabelText(/^Huda · Concor/)).toBeOnTheScreen();
  await handOn();
});

test('all that was set on another phone for one hour is asked about on this one', async () => {
  await signIn({ myPhr: { phr_id: 1 } });
  const all = ['Concor', 'Glucorid'].map((name, place) => ({
    ...{ qvo_drug_reminder_id: place + 1, phr_id: 1, name, frequency: 'daily', next_reminder: isoDay() },
    drugReminderTimes: [
      { qvo_drug_reminder_time_id: place, time: dayjs().format('HH:mm:ss'), quantity: '1' },
    ],
  }));
  store.dispatch(keepReminders({ all: [], readAt: 0 }));
  network.answer('GET drug-reminders', all);
  network.answer('GET consultations', []);
  const { comes } = await start();
  for (const id of ['1', '2'])
    await comes({ title: 'Dose', data: { notificationType: 'drugReminder', qvo_drug_reminder_id: id } });
  await showScreen(QVPhrDrugs);
  screen.getByRole('button', { name: /^Record all as taken: Concor.* Glucorid/ });
  await handOn();
});

const chatOfHuda = JSON.stringify({ channel: { name: '12' }, sender: { name: 'Dr Huda' } });
test.each([
  ['a dose', /^Insulin/, { redirect_to: 'drugReminder', qvo_drug_reminder_id: '2' }],
  ['another doctor', /^New message.*Dr Huda/, { message: 'Hello', sendbird: chatOfHuda }],
])(
  'who is called to %s while they are with a doctor, and stays, finds it there afterwards',
  async (_, notice, data) => {
    await signIn();
    const running = { id: 3002, reached: 'sent' as const };
    startWith({ consultation: running });
    const { comes } = await start();
    act(() => navigate('QVNewChat', running));
    await comes({ title: 'Insulin', data });
    fireEvent.press(screen.getByLabelText(notice));
    await pass(ROUTING);
    await press('alert_action_1');
    await pass(1000);
    expect(screen.getByLabelText(notice)).toBeOnTheScreen();
    await handOn();
  },
);

test('a doctor who calls again rings on the phone that has asked for him, and on no other', async () => {
  await signIn();
  const { comes } = await start();
  begunHere.add(5);
  await comes({ title: 'Call', data: { redirect_to: 'voipCall', consultationId: '6' } });
  expect(openScreens()).toEqual([]);
  // It may come without words.
  await comes({ data: { redirect_to: 'voipCall', consultationId: '5' } });
  expect(openScreens().map(({ name }) => name)).toEqual(['QVVoIPPage']);
  await handOn();
});

test('two questions are answered, and twins are fed at one hour: each has a notice', async () => {
  const twins = ['Mahmoud', 'Huda'].map((name, n) => ({ phr_id: n + 3, phr_relation_type_id: 6, name }));
  await signIn({ phrs: twins });
  const { comes } = await start();
  for (const redirect_id of ['1', '2', '2'])
    await comes({ title: 'Answered', data: { redirect_to: 'answer', redirect_id } });
  for (const phr_id of ['3', '4'])
    await comes({ title: 'Feeding', data: { redirect_to: 'lactationReminder', phr_id } });
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(4);
  expect(screen.getByLabelText(/^Huda · Feeding/)).toBeOnTheScreen();

  // The page of one leaves the other's in sight, and so does what is recorded there.
  network.answer('GET lactation-reminders', [{ id: 7, time: dayjs().format('HH:mm:00'), status: 1 }]);
  await showScreen(QVLactationAlarms, { phr_id: '4' });
  expect(screen.queryByLabelText(/^Huda · Feeding/)).toBeNull();
  expect(screen.getByLabelText(/^Mahmoud · Feeding/)).toBeOnTheScreen();
  await press('Record as finished');
  screen.unmount();
  await show();
  expect(screen.queryByLabelText(/^Huda · Feeding/)).toBeNull();
  expect(screen.getByLabelText(/^Mahmoud · Feeding/)).toBeOnTheScreen();
  await handOn();
});

test('the notice of the next dose takes the place of the one before, worded anew by then', async () => {
  await signIn();
  const { comes } = await start();
  const dose = { title: 'Drops', data: { notificationType: 'drugReminder', qvo_drug_reminder_id: '1' } };
  await comes(dose);
  await pass(2 * 3_600_000);
  screen.getByLabelText(/Was this dose taken/);
  await comes(dose);
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(1);
  expect(screen.queryByLabelText(/Was this dose taken/)).toBeNull();
  await handOn();
});

test('a notice goes with the dose that was answered, and never stands until the next one', async () => {
  await signIn();
  const { comes } = await start();
  for (const id of ['1', '2', '3'])
    await comes({
      title: `Medicine ${id}`,
      data: { redirect_to: 'drugReminder', qvo_drug_reminder_id: id },
    });
  act(() => keepAnswer('drugReminders', '2/2026-12-28/9:00', { at: Date.now(), isDone: true }));
  expect(screen.queryByLabelText(/^Medicine 2/)).toBeNull();
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(2);
  await pass(4 * 3_600_000);
  expect(screen.queryByTestId('alarm_notice')).toBeNull();
});

test('nobody is called to a dose that was taken early, or to one of last night', async () => {
  jest.setSystemTime(new Date(2026, 2, 5, 12));
  await signIn();
  const { comes } = await start();
  const data = { redirect_to: 'drugReminder', qvo_drug_reminder_id: '2' };
  const due = Date.now() + 600_000;
  act(() => keepAnswer('drugReminders', '2/7/today', { at: due, isDone: true }));
  await comes({ title: 'Insulin is due', data, sentAt: due });
  expect(screen.queryByTestId('alarm_notice')).toBeNull();
  expect(screen.getByLabelText(/^This dose is recorded as taken/)).toBeOnTheScreen();

  // The morning's tablet was taken before another phone moved its alarm to now.
  const time = dayjs().format('HH:mm');
  const drugReminderTimes = [{ qvo_drug_reminder_time_id: 8, time, quantity: '1' }];
  const moved = { qvo_drug_reminder_id: 3, phr_id: 1, name: 'Concor', frequency: 'daily', drugReminderTimes };
  act(() => {
    store.dispatch(keepReminders({ all: [moved], readAt: Date.now() }));
    keepAnswer('drugReminders', `3/8/${isoDay()}`, { at: Date.now() - 2 * 3_600_000, isDone: true });
  });
  await comes({ title: 'Concor is due', data: { ...data, qvo_drug_reminder_id: '3' } });
  expect(screen.queryByTestId('alarm_notice')).toBeNull();

  // Or this phone can't read that it was moved.
  network.answer('GET drug-reminders', offline);
  await comes({
    ...{ title: 'Concor is due', data: { ...data, qvo_drug_reminder_id: '3' } },
    sentAt: Date.now() + 3_600_000,
  });
  expect(screen.getByLabelText(/Concor.*A dose was taken/)).toBeOnTheScreen();

  const lastNight = Date.now() - 9 * 3_600_000;
  await comes({ title: 'Insulin is due', data, sentAt: lastNight });
  const hour = timeOfDay(dayjs(lastNight));
  expect(screen.getByLabelText(new RegExp(`Was this dose taken.*${hour}`))).toBeOnTheScreen();
});

test.each([
  ['whose last dose was that of the morning', 10],
  ['that would end tonight', 0],
])('who takes a medicine %s is called to it when another phone has let it go on', async (_, hours) => {
  jest.setSystemTime(new Date(2026, 2, 5, 20));
  await signIn();
  const { comes } = await start();
  const drugReminderTimes = ['8:00', '20:00'].map((time, place) => ({
    ...{ qvo_drug_reminder_time_id: place, time, quantity: '1' },
  }));
  const course = {
    qvo_drug_reminder_id: 3,
    phr_id: 1,
    name: 'Concor',
    frequency: 'daily',
    drugReminderTimes,
  };
  act(() => {
    store.dispatch(keepReminders({ all: [{ ...course, end_date: isoDay() }], readAt: Date.now() }));
    keepAnswer('drugReminders', endOf(3), { at: Date.now() - hours * 3_600_000 });
  });
  network.answer('GET drug-reminders', [{ ...course, end_date: '2026-03-20' }]);
  await comes({
    title: 'Concor is due',
    data: { redirect_to: 'drugReminder', qvo_drug_reminder_id: '3' },
    sentAt: Date.now(),
  });
  expect(screen.getByLabelText(/^Concor is due/).props.accessibilityLabel).not.toMatch(/Until/);
});

test.each([['scheduled_consultation'], ['article']])(
  'a message of the kind "%s" that a dead line has held up tells of its day',
  async (redirect_to) => {
    const { comes } = await start();
    const sentAt = Date.now() - 24 * 3_600_000;
    await comes({ title: 'At nine', body: 'Tomorrow', sentAt, data: { redirect_to } });
    expect(screen.getByLabelText(/^At nine/)).toHaveTextContent(new RegExp(weekdayName(dayjs(sentAt))));
    await handOn();
  },
);

test('who signs in on the phone of somebody whose session has run out is called to no medicine of theirs', async () => {
  await signIn();
  logoutAction(store.dispatch, { hasRunOut: true });
  const { comes } = await start();
  await comes({ title: 'Glucorid', data: { redirect_to: 'drugReminder', qvo_drug_reminder_id: '2' } });
  expect(screen.getByLabelText(/^Glucorid/)).toBeOnTheScreen();
  act(() => loginAction(store.dispatch, { userId: 8 }));
  expect(screen.queryByLabelText(/^Glucorid/)).toBeNull();
});

test('a new phone asks about no dose that another one may know, and who signs in there again about what rang nowhere meanwhile', async () => {
  const at = dayjs().subtract(2, 'hours');
  const alarm = (id: number, name: string, time: dayjs.Dayjs) => ({
    ...{ qvo_drug_reminder_id: id, name, frequency: 'daily', next_reminder: isoDay(time) },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: id, time: time.format('HH:mm:ss') }],
  });
  network.answer('GET drug-reminders', [alarm(1, 'Folina', at), alarm(2, 'Glucorid', at.add(3, 'hours'))]);
  await start();
  act(() => loginAction(store.dispatch, { userId: 7 }));
  await pass(1000);
  expect(screen.queryByTestId('alarm_notice')).toBeNull();
  act(() => logoutAction(store.dispatch));
  await pass(24 * 3_600_000);
  act(() => loginAction(store.dispatch, { userId: 7 }));
  await pass(1000);
  expect(screen.getByLabelText(/^Folina\. Was this dose taken/)).toBeOnTheScreen();
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(1);
});

test('the doses that a family has not answered are one question, until only one is open', async () => {
  await signIn();
  const at = dayjs().subtract(2, 'hours');
  const all = ['Concor', 'Glucorid', 'Folina'].map((name, id) => ({
    ...{ qvo_drug_reminder_id: id + 1, name, frequency: 'daily', next_reminder: isoDay(at) },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: id, time: at.format('HH:mm:ss'), quantity: '1' }],
  }));
  store.dispatch(keepReminders({ all, readAt: 0 }));
  await start();
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(1);
  // The page that it opens is that of one person, and asks about theirs alone.
  fireEvent.press(
    screen.getByLabelText(/^Which of these medicines were taken.*Concor · .* [AP]M Glucorid · .* Folina/),
  );
  const answer = (id: number) =>
    act(() => keepAnswer('drugReminders', `${id}/${id}/today`, { at: at.valueOf(), isDone: true }));
  answer(1);
  answer(3);
  screen.getByLabelText(/^Glucorid. Was this dose taken/);
  fireEvent.press(screen.getByLabelText(/^Close: .*Glucorid/));
  expect(screen.queryByTestId('alarm_notice')).toBeNull();
  await handOn();
});

test('hours later only whoever records doses is asked about the last one', async () => {
  await signIn();
  const at = dayjs().subtract(6, 'hours');
  const all = ['Concor', 'Glucorid'].map((name, id) => ({
    ...{ qvo_drug_reminder_id: id + 11, name, frequency: 'daily', next_reminder: isoDay(at) },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: id, time: at.format('HH:mm:ss'), quantity: '1' }],
  }));
  store.dispatch(keepReminders({ all, readAt: 0 }));
  const before = at.subtract(1, 'day');
  act(() => keepAnswer('drugReminders', `12/1/${isoDay(before)}`, { at: before.valueOf(), isDone: true }));
  await start();
  screen.getByLabelText(/^Glucorid. Was this dose taken/);
  expect(screen.queryByLabelText(/Concor/)).toBeNull();
  await handOn();
});

test('a dose that rang before the phone ended the app, or behind it, is asked about, and once', async () => {
  await signIn();
  const listen = jest.spyOn(AppState, 'addEventListener');
  const at = dayjs().subtract(20, 'minutes');
  const alarm = (id: number, name: string, time: dayjs.Dayjs) => ({
    ...{ qvo_drug_reminder_id: id, name, frequency: 'daily', next_reminder: isoDay(time) },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: id, time: time.format('HH:mm:ss'), quantity: '1' }],
  });
  const all = [alarm(5, 'Concor', at.add(1, 'hour')), alarm(6, 'Glucorid', at)];
  store.dispatch(keepReminders({ all, readAt: 0 }));
  const { comes } = await start();
  screen.getByLabelText(/^Glucorid. Was this dose taken/);
  // Its message may come only now.
  await comes({
    ...{ title: 'Time for Glucorid', sentAt: at.valueOf() },
    data: { redirect_to: 'drugReminder', qvo_drug_reminder_id: '6' },
  });
  expect(screen.getAllByText(/Glucorid/)).toHaveLength(1);
  fireEvent.press(screen.getByLabelText(/^Close: .*Glucorid/));
  expect(screen.queryByLabelText(/Glucorid/)).toBeNull();
  jest.setSystemTime(at.add(2, 'hours').valueOf());
  for (const [, heard] of listen.mock.calls) act(() => heard('active'));
  await pass(100);
  fireEvent.press(screen.getByLabelText(/^Close: .*Concor/));
  screen.unmount();
  await start();
  expect(screen.queryByLabelText(/Glucorid|Concor/)).toBeNull();
  await handOn();
});

test('after a flight the app starts anew once, for who looks at the tabs, and asks about doses only then', async () => {
  await signIn();
  const restart = jest.spyOn(language, 'restartApp').mockImplementation();
  const listen = jest.spyOn(AppState, 'addEventListener');
  AppState.currentState = 'active';
  const { isTapped } = await start();
  const comeBack = async () => {
    storage.delete('dosesAsked');
    for (const [, heard] of listen.mock.calls) act(() => heard('active'));
    await pass(1000);
  };
  const hasAsked = () => storage.getNumber('dosesAsked') !== undefined;
  store.dispatch(keepReminders({ all: [], readAt: 0 }));

  jest.mocked(missedZone).mockReturnValue('Europe/Paris');
  await comeBack();
  isTapped({ data: { redirect_to: 'article', redirect_id: '4' } });
  await pass(4000);
  expect([openScreens().length, restart.mock.calls.length, hasAsked()]).toEqual([1, 0, true]);

  act(() => popToTop());
  await comeBack();
  await pass(4000);
  expect([restart.mock.calls.length, hasAsked()]).toEqual([1, false]);

  // An engine that has not taken it over by then never will.
  await comeBack();
  await pass(4000);
  expect([restart.mock.calls.length, hasAsked()]).toEqual([1, true]);
  await handOn();
});

test('a targeted message is reported, an unreadable one is only shown', async () => {
  const { comes } = await start();
  const targeted = { title: 'T', notification_target_name: 'x', notification_source: '' };
  await comes({ data: targeted });
  await comes({ data: { ...targeted, custom: '{' } });
  expect(tracked('Notification Did Receive')).toMatchObject([{ Type: 'x' }]);
  expect(tracked('Notification Did Receive')[0]).not.toHaveProperty('Source');
});

test.each([
  ['the doctor’s', {}, 2],
  ['a chat’s', { sendbird: '{}' }, 1],
])('%s message in the open app: %j has what shows read %i times', async (_, data, readings) => {
  await signIn();
  network.answer('GET appointments', []);
  const { comes } = await start();
  renderHook(() => useReply(() => getAppointments({})), { wrapper: Hosts });
  await pass();
  await comes({ title: 'T', data });
  expect(network.sent('GET appointments')).toHaveLength(readings);
});

test('a message has the recommendations counted again once the own person is known', async () => {
  await signIn();
  network.answer('GET consultations', status(200, [], { 'x-pagination-total-count': '3' }));
  const { comes } = await start();
  const message = { data: { title: 'T', notificationType: 'userPostCallNotification' } };
  await comes(message);
  expect(network.sent('GET consultations')).toEqual([]);
  await keyValue.set('mainPhrId', '7');
  await comes(message);
  expect(store.getState().general.unReadRecommendationsCount).toBe(3);
});

test('who flies two hours away in summer is told so, though it is one hour from the winter at home', async () => {
  await signIn();
  network.answer('GET drug-reminders', [{ qvo_drug_reminder_id: 2, phr_id: 1, name: 'Insulin' }]);
  const zone = jest.spyOn(Date.prototype, 'getTimezoneOffset');
  const told = [];
  for (const hours of [2, 3, 1]) {
    zone.mockReturnValue(-60 * hours);
    await start();
    await pass(1000);
    told.push(screen.queryByLabelText(/^The phone is in another time zone/) !== null);
    screen.unmount();
  }
  zone.mockRestore();
  expect(told).toEqual([false, false, true]);
  await handOn();
});

test('who opens the app in another time zone is told that the alarms may ring by the last one', async () => {
  await signIn();
  const reminder = { qvo_drug_reminder_id: 2, phr_id: 1, name: 'Insulin', frequency: 'daily' };
  network.answer('GET drug-reminders', [reminder]);
  storage.set('alarmsOffset', dayjs().utcOffset() - 60);
  // Home again.
  storage.set('clockTold', 180);
  await start();
  await pass(1000);
  expect(screen.queryByLabelText(/time zone/)).toBeNull();
  screen.unmount();
  // Who sets the first one may next open the app after the flight.
  storage.delete('alarmsOffset');
  network.answer('POST drug-reminders', { qvo_drug_reminder_id: 2 });
  network.answer('GET phrs/1', { phr_id: 1, phrDrugs: [] });
  const zone = jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(0);
  await act(() => addReminder(entryOf(reminder), 1));
  zone.mockRestore();
  act(() => QVAlert.hide());
  await start();
  await pass(1000);
  expect(screen.getByLabelText(/^The phone is in another time zone/)).toBeOnTheScreen();
  await handOn();
});

test('abroad nobody is asked about the dose of a relative at home, until its alarm has rung', async () => {
  const phrs = [1, 2].map((id) => ({
    phr_id: id,
    phr_relation_type_id: id === 1 ? 5 : 1,
    name: `P${id} Salem`,
  }));
  await signIn({ phrs });
  const at = dayjs().subtract(1, 'hours');
  const all = phrs.map(({ phr_id }) => ({
    ...{
      qvo_drug_reminder_id: phr_id,
      phr_id,
      name: 'Glucorid',
      frequency: 'daily',
      next_reminder: isoDay(at),
    },
    drugReminderTimes: [{ qvo_drug_reminder_time_id: 1, time: at.format('HH:mm:ss'), quantity: '1' }],
  }));
  store.dispatch(keepReminders({ all, readAt: 0 }));
  storage.set('alarmsOffset', dayjs().utcOffset() - 240);
  storage.set('clockTold', 240);
  const { comes } = await start();
  screen.getByLabelText(/^P1 · Glucorid. Was this dose taken/);
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(1);
  const data = { notificationType: 'drugReminder', qvo_drug_reminder_id: '2' };
  await comes({ title: 'Glucorid', data, sentAt: dayjs().valueOf() });
  screen.getByLabelText(/^P2 · Glucorid/);
  await handOn();
});
