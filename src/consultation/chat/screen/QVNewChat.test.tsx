import { act, fireEvent, screen } from '@testing-library/react-native';
import { AppState } from 'react-native';
import { newsAfter, readChats } from '#/consultation/chat/history/unreadMessages';
import { events } from '#/core/events';
import { goBack } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { logoutAction } from '#/core/session/session';
import { keptQuestion, updateUserInfo } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { momentOf } from '#/core/utils/moments';
import { links } from '#/platform/links';
import { documentPicker } from '#/platform/media/documentPicker';
import { mediaPicker } from '#/platform/media/mediaPicker';
import { permissions } from '#/platform/permissions';
import { say } from '#/platform/views/screenReader';
import { openAfterPlan } from '#/subscriptions/shared/wayToPlan';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { chats, room, startChatServers } from '#/testing/chatServers';
import { after, network, offline, status } from '#/testing/network';
import { planOf, subscribedTo } from '#/testing/plans';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { chatKeyOf, keepUnsent } from '../outbox';
import { dueFollowUp } from './followUps';
import type { ChatParams } from './opening';
import { QVNewChat } from './QVNewChat';

jest.mock('#/platform/network/textSocket', () => ({
  openTextSocket: (...values: unknown[]) => require('#/testing/chatServers').openTextSocket(...values),
}));
jest.mock('#/platform/media/callSession', () => ({ CallSession: 'CallSession' }));
jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {} }));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/networkState', () => require('#/testing/chatServers'));

const DAY = 86_400_000;
const live = { id: 12, chat: {}, serviceProvider: 'sendbird', patient: { phrId: 70 } };
const asOffline = { offlineChat: { consultation_id: '12' } };
const cases = {
  lab: { followUp: { data: [{ follow_up_option_id: 1 }] }, fda_drugs: { tags: [{ dosage: '1' }] } },
  drug: { fda_drugs: { tags: [{ dosage: '1' }] } },
  week: { fda_drugs: { tags: [{ dosage: '1', duration: 7 }] } },
  painkiller: { fda_drugs: { tags: [{ dosage: '1', frequency: 'upon need' }] } },
  advice: {},
};

const recommended = (kind: keyof typeof cases, days: number, number_of_days: number) => ({
  recommended_at: momentOf(Date.now() - days * DAY),
  recommendationInfo: { ...cases[kind], reminder: { number_of_days } },
});

function makeOffline(fields: object = {}): void {
  const offlineChatService = { id: 3, is_active: 1 };
  Object.assign(room.consultation ?? {}, { status: 'closed', offlineChatService, ...fields });
}

async function open(params?: ChatParams): Promise<void> {
  await showScreen(QVNewChat, params);
  await pass(200);
}

const canWrite = () => screen.queryByTestId('start_chat') !== null;
const said = () => room.lines.filter(({ from }) => from === 'member').map(({ text }) => text);

beforeEach(async () => {
  startChatServers();
  await signIn({ canAccessService: true });
});

test.each([
  ['times out', offline, true],
  ['breaks', status(500), true],
  ['finds none', status(404), false],
  ['finds it closed', { status: 'closed' }, false],
])('when the read of a live chat %s, only a clear answer ends it', async (_, answer, isOpen) => {
  network.answer('GET consultations/12', answer);
  await open(live);
  expect(canWrite()).toBe(isOpen);

  network.answer('GET consultations/12', { status: 'closed' });
  await pass(5000);
  expect(canWrite()).toBe(false);
  await press('Close');
  expect(openScreens()).toEqual([]);
});

test('a chat says in time that it is about to end', async () => {
  startWith({ consultation: { ...live, chat: { endChatTime: Date.now() + 6 * 60_000 } } });
  await open();
  const isTold = () => jest.mocked(say).mock.calls.some(([text]) => /less than five minutes/.test(text));
  await pass(50_000);
  expect(isTold()).toBe(false);
  await pass(15_000);
  await pass(1000);
  expect(isTold()).toBe(true);
});

test('who was away as a chat came to its end reads how long it still lasts', async () => {
  startWith({ consultation: { ...live, chat: { endChatTime: Date.now() + 6 * 60_000 } } });
  await open();
  AppState.currentState = 'background';
  await pass(5.5 * 60_000);
  AppState.currentState = 'active';
  await pass(1000);
  await pass(1000);
  const told = jest.mocked(say).mock.calls.filter(([text]) => /The chat ends/.test(text));
  expect(told).toEqual([[expect.stringContaining(t('chatEndsInAMinute'))]]);
});

test("without parameters it shows the flow's chat, also once that has ended", async () => {
  const doctor = { name: 'Dr Basel' };
  const chat = { endChatTime: Date.now() + 3_725_000 };
  startWith({ consultation: { ...live, doctor, chat, questionBody: 'A cough' } });
  Object.assign(room.consultation ?? {}, { location: { name: 'Dr Hind' } });
  network.answer('PUT consultations/12/cancel', status(500), { consultation_id: 12 });
  chats.say(room, 'doctor', 'Hello');
  begunHere.add(12);
  await open();
  await pressBack();
  expect(screen.getByTestId('remainingTime')).toHaveTextContent(/^Remaining time: 1:02:0[56]$/);
  // She has taken over meanwhile.
  expect(screen.getByText('Dr Hind')).toBeTruthy();
  expect(screen.getByText(/^Your Question A cough/)).toBeTruthy();

  for (const isOpen of [true, false]) {
    await press('End the chat');
    await press('End');
    await pass(500);
    expect(alertText() !== undefined).toBe(isOpen);
    if (isOpen) await press('OK');
    await pass(500);
    expect(canWrite()).toBe(isOpen);
  }
  expect(store.getState().consultation).toBeNull();
  expect(screen.getByText('Hello')).toBeTruthy();
  expect(screen.queryByTestId('remainingTime')).toBeNull();
  await pressBack();
  expect(openScreens()).toEqual([]);
});

test.each([
  ['memberUnreachable', 'The doctor waited for you in the chat'],
  ['callDuration', /there will be no recommendation/],
  ['done', /usually available within 12 hours/],
  ['done', "Show doctor's recommendation", 1],
])('a chat that its doctor has closed as "%s" says so once that is known', async (...row) => {
  const [close_status, said, recommended] = row;
  const record = { consultation_id: 12, status: 'closed', recommended, doctorConference: { close_status } };
  startWith({ consultation: { ...live, reached: 'sent' } });
  network.answer('GET consultations/current', status(404));
  await open();
  network.answer('GET consultations/12', record, after(1000, record));
  chats.end(room);
  await pass(500);
  expect([screen.queryByText('The conversation has ended') !== null, screen.queryByText(said)]).toEqual([
    true,
    null,
  ]);
  await pass(1000);
  expect(screen.getByText(said)).toBeTruthy();
});

test.each(['', 'Yes, penicillin'])('who finds the doctor gone can still answer him: "%s"', async (typed) => {
  startWith({ consultation: { ...live, reached: 'sent' } });
  network.answer('GET consultations/current', status(404));
  await open();
  if (typed) await fill('start_chat', typed);
  makeOffline();
  chats.end(room);
  await pass(500);
  expect(screen.queryByText('Yes, penicillin') !== null).toBe(typed !== '');
  await press('Message the doctor');
  expect(openScreens().at(-1)).toEqual({
    name: 'QVNewChat',
    params: { offlineChat: { consultation_id: 12 } },
  });
});

test('who has used up the plan is not led to a chat that takes no text, and reads there what was typed', async () => {
  startWith({ consultation: { ...live, reached: 'sent' } });
  network.answer('GET consultations/current', status(404));
  await open();
  await fill('start_chat', 'Yes, penicillin');
  makeOffline();
  act(() => void store.dispatch(updateUserInfo({ canAccessService: false })));
  chats.end(room);
  await pass(500);
  expect(screen.getByText('Yes, penicillin')).toBeTruthy();
  expect(screen.queryByText('Message the doctor')).toBeNull();
  screen.unmount();
  await open(asOffline);
  for (const text of ['Yes, penicillin', 'Subscribe']) expect(screen.getByText(text)).toBeTruthy();
});

test.each([asOffline, { id: '12', notification: true }])(
  'the push %j opens a running chat as live',
  async (params) => {
    const chat = { groupId: 'consultation-12', chatUserId: '7', endChatTime: 300 };
    network.answer('GET consultations/12', offline, {
      ...room.consultation,
      service_provider: 'rocket',
      info: { chat },
    });
    await open(params);
    expect(canWrite()).toBe(false);
    await press('Retry');
    expect(screen.getByTestId('remainingTime')).toHaveTextContent(/ 0(5:0[01]|4:59)$/);
    expect([canWrite(), tracked('RocketChat Logged in').length]).toEqual([true, 1]);
    expect(screen.queryByTestId('loader')).toBeNull();
  },
);

test('what did not reach the doctor is there when the chat opens again, until a logout', async () => {
  const write = async (text: string, sends: boolean) => {
    await fill('start_chat', text);
    if (sends) await press('chat_send');
    await pass(500);
  };
  await open(live);
  await write('Since Monday', true);
  await write('and I feel', false);
  screen.unmount();
  const refused = (msg: string) => ({ msgId: msg, msg, date: Date.now(), state: 'failed' as const });
  keepUnsent(chatKeyOf(live), { messages: [refused('It hurts'), refused('on the left')] });

  const typed = () => screen.getByTestId('start_chat').props.value;
  network.answer('GET consultations/13', chats.open('13', 7, { status: 'in_progress' }).consultation ?? {});
  await open({ ...live, id: 13 });
  expect([typed(), screen.queryByLabelText(/^Not sent/)]).toEqual(['', null]);
  screen.unmount();
  await open(live);
  expect(typed()).toBe('and I feel');
  for (const mark of screen.getAllByLabelText(/^Not sent/)) {
    fireEvent.press(mark);
    await pass(1000);
  }
  expect(typed()).toBe('It hurts\non the left\nand I feel');
  await press('chat_send');
  expect([said(), screen.queryByLabelText(/^Not sent/)]).toEqual([
    ['Since Monday', 'It hurts\non the left\nand I feel'],
    null,
  ]);
  act(() => logoutAction(store.dispatch));
  screen.unmount();
  expect(JSON.stringify(store.getState())).not.toContain('It hurts');
});

test('an old push of an ended chat leaves a waiting consultation alone', async () => {
  startWith({ consultation: { id: 99 } });
  network.answer('GET consultations/12', { status: 'closed' });
  await open({ id: '12', notification: true });
  await press('Close');
  expect([openScreens(), store.getState().consultation]).toEqual([[], { id: 99 }]);
});

test('the end of another chat leaves this one open', async () => {
  await open(live);
  act(() => events.emit('ChatClosed', { consultation_id: 13 }));
  expect(canWrite()).toBe(true);
});

test('a video that is found to be over leaves its session', async () => {
  network.answer('GET consultations/12', after(1000, { status: 'closed' }));
  await open({ ...live, serviceProvider: 'opentok', apiKey: 'key', session_id: 'room', token_id: 'secret' });
  await press('video_by_voice');
  expect(screen.getByTestId('video_microphone', { includeHiddenElements: true })).toBeTruthy();
  await pass(1000);
  expect(screen.queryByTestId('video_microphone', { includeHiddenElements: true })).toBeNull();
});

test('typing is told once for each burst, and a text is tidied before it is sent', async () => {
  await open(live);
  const type = jest.spyOn(chats, 'type');
  for (const [text, pause] of [
    ['a', 500],
    ['ab', 1000],
    [' a\r\n\r\nb ', 1000],
  ] as const) {
    await fill('start_chat', text);
    await pass(pause);
  }
  expect(type.mock.calls.map(([, , isTyping]) => isTyping)).toEqual([true, false, true, false]);
  await press('chat_send');
  await fill('start_chat', ' \n ');
  await press('chat_send');
  expect(said()).toEqual(['a\nb']);
});

test('a document is sent only with a permission and an upload, and opens outside the app', async () => {
  const fileUrl = 'https://a.example/cdn/report.PDF';
  const opened = jest.spyOn(links, 'open').mockResolvedValue();
  jest.spyOn(permissions, 'ask').mockResolvedValue(true).mockResolvedValueOnce(false);
  jest
    .spyOn(documentPicker, 'choosePdf')
    .mockResolvedValue({ uri: 'file:///a', type: 'application/pdf', name: 'report 1.pdf' });
  network.answer('POST attachments', status(422, [{ message: 'Too large' }]), { fileUrl });
  await open(live);

  for (const told of [/access to Photos/, /Too large/]) {
    act(() => events.emit('showUploadAction'));
    await press('Upload PDF document');
    await pass(500);
    if (/report 1.pdf/.test(alertText() ?? '')) await press('Send');
    expect(alertText() ?? '').toMatch(told);
  }
  await press('OK');
  await press(t('chatMessageFailed'));
  await pass(500);
  expect(JSON.stringify(network.sent('POST attachments'))).toContain('report%201.pdf');
  expect(said()).toEqual([fileUrl]);
  await press('chat_pdf');
  expect(opened).toHaveBeenCalledWith(fileUrl);
});

test('a photo that the phone has ready only after its chat was left is sent all the same', async () => {
  const fileUrl = 'https://a.example/cdn/rash.jpg';
  const photo = { path: 'file:///rash.jpg', mime: 'image/jpeg' };
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  jest
    .spyOn(mediaPicker, 'choosePhoto')
    .mockImplementation(() => new Promise((resolve) => setTimeout(() => resolve(photo), 2000)));
  network.answer('POST attachments', { fileUrl });
  await open(live);
  await press('chat_attach');
  await press('Upload image');
  goBack();
  await pass(3000);
  expect(said()).toEqual([]);
  await press('alert_action_0');
  await pass();
  expect([said(), chats.connections()]).toEqual([[fileUrl], 0]);
});

test.each([
  [['120', '80'], isoDay(), 'Added 120/80 mmHg'],
  [{ value: '180', tag_id: 2 }, '2024-03-06', 'Added 180 mmHg, After a meal, 06-03-2024'],
])(
  'a reading that the doctor asks for is entered for the patient, and he hears of %j',
  async (answer, day, told) => {
    const conditionTags = ['Fasting', 'After a meal'].map((tag_name, place) => ({
      tag_id: place + 1,
      tag_name,
    }));
    network.answer('GET labs', [{ qvo_lab_id: 345, labUnit: { unit: 'mmHg' }, conditionTags }]);
    chats.say(room, 'doctor', 'checkLab_pressure-345');
    await open(live);
    await press('Add');
    const { name, params } = openScreens().at(-1) ?? {};
    expect([name, params]).toMatchObject([
      'QVAddNewTrack',
      { phrId: 70, qvo_lab_id: 345, unit: 'mmHg', fromChat: true },
    ]);
    act(() => (params as { onComplete(...reading: unknown[]): void }).onComplete(answer, day));
    await pass();
    expect(said()).toEqual([told]);
  },
);

test('who takes the reading that the doctor asks for hears him meanwhile, and that he has gone', async () => {
  const names = ['Maryam', 'Zaid'];
  await signIn({ canAccessService: true, phrs: names.map((name, place) => ({ phr_id: 69 + place, name })) });
  network.answer('GET labs', [{ qvo_lab_id: 345 }]);
  chats.say(room, 'doctor', 'checkLab_pressure-345');
  startWith({ consultation: { ...live, doctor: { name: 'Dr Hind' } } });
  await open();
  await press('Add');
  chats.say(room, 'doctor', 'Go to a hospital now');
  await pass(500);
  chats.say(room, 'doctor', 'Are you there?');
  await pass(500);
  expect(screen.getByLabelText(/^Zaid · Dr Hind. Go to a hospital now Are you there/)).toBeOnTheScreen();
  network.answer('GET consultations/12', { status: 'closed' });
  chats.end(room);
  await pass(1000);
  expect(screen.getAllByTestId('alarm_notice')).toHaveLength(1);

  fireEvent.press(screen.getByLabelText(/Are you there\? The conversation has ended/));
  await pass();
  expect(openScreens().map(({ name }) => name)).toEqual(['QVNewChat']);
  expect(screen.queryByTestId('alarm_notice')).toBeNull();
});

test('times and days are told apart whole', async () => {
  for (const at of [
    '2024-04-13T10:05:00',
    '2024-05-13T10:05:00',
    '2024-05-13T11:05:00',
    '2024-05-13T11:05:30',
  ]) {
    chats.say(room, 'doctor', 'text', { at: Date.parse(at) });
  }
  await open(live);
  expect(
    screen.getAllByText(/ AM$|2024/, { includeHiddenElements: true }).map(({ props }) => props.children),
  ).toEqual(['11:05 AM', 'Monday 2024-05-13', '10:05 AM', 'Saturday 2024-04-13', '10:05 AM']);
});

test.each([
  ['a live chat goes on', live, true],
  ['an offline chat waits for the next one', asOffline, false],
])('when the plan ends in the middle, %s', async (_, params, isOpen) => {
  if (params === asOffline) makeOffline();
  await open(params);
  expect(canWrite()).toBe(true);
  act(() => void store.dispatch(updateUserInfo({ canAccessService: false })));
  expect(canWrite()).toBe(isOpen);
  screen.unmount();
  await open(params);
  expect(canWrite()).toBe(isOpen);
});

test('who has used up a plan that renews itself reads in the chat until when, and not that there is no plan', async () => {
  await signIn(subscribedTo(planOf(1, 9), 6));
  makeOffline();
  await open(asOffline);
  expect(screen.getByText(/reached the limit\s+Renews on .*01-02-2030/)).toBeTruthy();
  expect(screen.queryByText(/subscribe/i)).toBeNull();
});

test('a member without access subscribes, and returns to the chat', async () => {
  await signIn({ canAccessService: false });
  makeOffline();
  await open(asOffline);
  expect(canWrite()).toBe(false);
  await press('Subscribe');
  expect(openScreens()).toMatchObject([{ name: 'QVSubscriptionOverview' }]);
  act(openAfterPlan);
  await pass();
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVNewChat', params: asOffline });
});

test.each([
  [{ consultation_enabled: 0, is_offline_chat_enabled: false }, false],
  [{ consultation_enabled: 0, is_offline_chat_enabled: 1 }, true],
  [{ consultation_enabled: 0 }, true],
])(
  'an open chat with a doctor of whom the server says %j can be written in: %s',
  async (location, isOpen) => {
    makeOffline({ location });
    await open(asOffline);
    expect(canWrite()).toBe(isOpen);
    expect(screen.queryByText('Request Call') === null).toBe(isOpen);
  },
);

test('an offline chat that can not be closed stays, and one that ends leaves a waiting consultation alone', async () => {
  startWith({ consultation: { id: 99, reached: 'sent' } });
  makeOffline();
  network.answer('PUT offline-chats/12/close', status(422, [{ message: 'Not now' }]));
  await open(asOffline);
  // Laid over the screen, it would cover that nobody should wait here with an emergency.
  expect(screen.getByTestId('waitingDoctorBanner')).toBeTruthy();
  for (const label of ['Chat actions', 'Ending the offline chat', 'End']) await press(label);
  expect([alertText(), openScreens().length]).toEqual(['Not now', 1]);

  await press('OK');
  makeOffline({ offlineChatService: { id: 3, is_active: 0 } });
  chats.end(room);
  await pass(500);
  expect(screen.getByText('The offline chat with the doctor is ended')).toBeTruthy();
  expect(store.getState().consultation).toMatchObject({ id: 99 });
});

test('what was typed to a doctor who is not there goes to another at once', async () => {
  startWith({ consultationInfo: { serviceMediums: { gsm: 1, chat: 1 } } });
  makeOffline();
  await open(asOffline);
  await fill('start_chat', 'And if it gives me diarrhoea?');
  await pass(2000);
  network.answer('GET consultations/current', status(404));
  for (const choice of [t('callDoctorNow'), 'medium_Chat']) await press(choice);
  await pass(1500);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe('And if it gives me diarrhoea?');
});

test('what was being typed when the doctor ended the correspondence goes into the next question', async () => {
  startWith({ consultationInfo: { serviceMediums: { gsm: 1, chat: 1 } } });
  makeOffline();
  await open(asOffline);
  await fill('start_chat', 'And if it gives me diarrhoea?');
  makeOffline({ offlineChatService: { id: 3, is_active: 0 } });
  chats.end(room);
  await pass(500);
  for (const text of [t('leftTextNotSent'), 'And if it gives me diarrhoea?'])
    expect(screen.getByText(text)).toBeOnTheScreen();
  network.answer('GET consultations/current', status(404));
  await press('Request Call');
  await press('medium_Chat');
  await pass(1500);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe('And if it gives me diarrhoea?');
});

test('what the doctor has not answered before the correspondence ended is told once, and goes into the next question', async () => {
  startWith({ consultationInfo: { serviceMediums: { gsm: 1, chat: 1 } } });
  const ended = {
    consultation_id: 12,
    offlineChatService: { id: 3, is_active: 0 },
    date_added: momentOf(Date.now()),
  };
  makeOffline({ ...ended, recommended_at: momentOf(Date.now() - DAY) });
  chats.say(room, 'doctor', 'Take one tablet');
  for (const text of ['Her pressure is 170', 'A second one?']) chats.say(room, 'member', text);
  const news = async () =>
    newsAfter(await readChats([room.consultation as Consultation]), room.consultation as Consultation);
  chats.read(room, 'member');
  expect(await news()).toBe('lastMessageUnanswered');
  await open(asOffline);
  expect(screen.getByText(t('lastMessageUnanswered'))).toBeOnTheScreen();
  expect(await news()).toBeUndefined();
  network.answer('GET consultations/current', status(404));
  for (const choice of ['Request Call', 'medium_Chat']) await press(choice);
  await pass(1500);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe('Her pressure is 170\nA second one?');
});

test.each([
  [1, true],
  [0, false],
])('a chat that has ended asks nothing (%d)', async (is_active, asks) => {
  makeOffline({ offlineChatService: { id: 3, is_active }, ...recommended('advice', 3.5, 3) });
  await open(asOffline);
  expect(QVActionSheet.isShowing()).toBe(asks);
});

test('what the doctor wrote before he ended the chat is read there', async () => {
  makeOffline({ offlineChatService: { id: 3, is_active: 0 } });
  chats.say(room, 'doctor', 'Have it seen today');
  await open(asOffline);
  await pass(500);
  expect(screen.getByText('Have it seen today')).toBeOnTheScreen();
  expect(room.readBy.member).toBe(room.lines.at(-1)?.id);
});

test.each([
  ['lab', 0.5, 0, undefined],
  ['lab', 1.5, 0, 'firstLabPopUp_'],
  ['lab', 5.5, 0, 'doctorsInstructionsPopUp_'],
  ['advice', 0.5, 0, undefined],
  ['advice', 0.5, 3, 'firstNoLabNoDrug'],
  ['advice', 3.5, 3, 'healthImproved_'],
  ['drug', 0.5, 5, 'genericPopUp1_'],
  ['drug', 3, 5, 'genericPopUp2_'],
  ['drug', 5.5, 5, 'medicationPopUp_'],
  ['drug', 6.5, 5, undefined],
  ['week', 5, 14, 'genericPopUp2_'],
  ['week', 11, 14, undefined],
  ['week', 14.5, 14, 'medicationPopUp_'],
  ['painkiller', 0.5, 5, 'firstNoLabNoDrug'],
  ['painkiller', 3, 5, undefined],
] as const)('a %s case after %d days of %d follows up with %s', async (kind, days, n, prefix) => {
  expect((await dueFollowUp({ consultationId: 12, ...recommended(kind, days, n) }))?.prefix).toBe(prefix);
});

test.each([
  [5.5, 5, 'Get the medicine'],
  [14.5, 14, 'Add symptoms'],
])(
  'who has not taken the medicine of a week reads after %d days, when the follow-up is due after %d: %s',
  async (days, n, next) => {
    makeOffline(recommended('week', days, n));
    await open(asOffline);
    await press('The medicine was not taken yet');
    expect(screen.getByText(next)).toBeOnTheScreen();
  },
);

test('the answer to a follow-up goes to the doctor, and ends the asking', async () => {
  const fields = recommended('lab', 5.5, 0);
  const isStillDue = async (consultationId = 12) => Boolean(await dueFollowUp({ consultationId, ...fields }));
  makeOffline(fields);
  await open(asOffline);
  expect(await isStillDue()).toBe(true);
  await press('Yes');
  expect(said()).toEqual(['The lab tests have been done']);
  expect(tracked('Offline chat engaged')).toMatchObject([{ Type: 'lab', Answer: 'yes' }]);
  expect([await isStillDue(), await isStillDue(13)]).toEqual([false, true]);
  await press('Continue');
  expect(alertText()).toBe('Upload file');
});

test('nobody is asked how somebody feels who has left the family', async () => {
  await signIn({ canAccessService: true, phrs: [{ phr_id: 3 }] });
  const isAsked = async (phr_id: number) =>
    Boolean(await dueFollowUp({ consultationId: 12, phr_id, ...recommended('drug', 5.5, 5) }));
  expect([await isAsked(3), await isAsked(4)]).toEqual([true, false]);
});

test('what another phone has told the doctor is not asked again', async () => {
  makeOffline(recommended('lab', 5.5, 0));
  chats.say(room, 'member', 'The lab tests have been done');
  await open(asOffline);
  expect(screen.getByText('The lab tests have been done')).toBeOnTheScreen();
  expect(QVActionSheet.isShowing()).toBe(false);
});
