/*
 * Drives the chat screen as a member would, by typing, pressing and waiting, against a scripted
 * network and chat servers that live in the test. The answers, the room's record and the store
 * have to be set before the screen opens, since opening it starts the reads. The chats helper
 * plays the doctor, and pass lets time go by. Results are read from the screen, the store, the
 * open screens and the lines that reached the room. The rules for which follow-up is due are also
 * tested directly, without a screen.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { events } from '#/core/events';
import { begunHere } from '#/core/session/begunHere';
import { logoutAction } from '#/core/session/session';
import { t } from '#/core/text/translate';
import { momentOf } from '#/core/time/moments';
import { links } from '#/platform/links/links';
import type { CallSessionProps } from '#/platform/media/callSessionProps';
import { documentPicker } from '#/platform/media/documentPicker';
import { mediaPicker } from '#/platform/media/mediaPicker';
import { checkMicPermission } from '#/platform/media/microphone';
import { permissions } from '#/platform/permissions';
import { say } from '#/platform/views/screenReader';
import { openAfterPlan } from '#/subscriptions/shared/wayToPlan';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { chats, room, servers, startChatServers } from '#/testing/chatServers';
import { after, network, offline, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { dueFollowUp } from './followUps';
import type { ChatParams } from './opening';
import { QVNewChat } from './QVNewChat';

// Jest lifts these mocks above the imports, so a factory can not use an imported name and has to
// require the helper itself. The wrapper here puts that off until a socket is opened.
jest.mock('#/platform/network/textSocket', () => ({
  openTextSocket: (...values: unknown[]) => require('#/testing/chatServers').openTextSocket(...values),
}));
// A string in place of a component renders as a plain element of that name, so a test can find it
// by type and read its props.
jest.mock('#/platform/media/callSession', () => ({ CallSession: 'CallSession' }));
jest.mock('#/platform/media/microphone', () => ({ canOpenSettings: true, checkMicPermission: jest.fn() }));
jest.mock('#/platform/network/hostedChat', () => require('#/testing/chatServers'));
jest.mock('#/platform/network/networkState', () => require('#/testing/chatServers'));

const DAY = 86_400_000;
const live = { id: 12, chat: {}, serviceProvider: 'sendbird', patient: { phrId: 70 } };
/**
 * The id is a string here and a number in live. Both forms reach the screen, so ids have to be
 * compared with that in mind.
 */
const asOffline = { offlineChat: { consultation_id: '12' } };
/**
 * The lab case also carries a drug tag, which shows that a lab follow-up goes before a drug one.
 * Advice has neither.
 */
const cases = {
  lab: { followUp: { data: [{ follow_up_option_id: 1 }] }, fda_drugs: { tags: [{ dosage: '1' }] } },
  drug: { fda_drugs: { tags: [{ dosage: '1' }] } },
  advice: {},
};

/**
 * Places the recommendation the given number of days before now: recommended('advice', 3.5, 3) was
 * made 84 hours ago with a reminder set to 3 days.
 */
const recommended = (kind: keyof typeof cases, days: number, number_of_days: number) => ({
  recommended_at: momentOf(Date.now() - days * DAY),
  recommendationInfo: { ...cases[kind], reminder: { number_of_days } },
});

/**
 * Changes the record that the test server hands out, so it has to run before the read that should
 * see it. The fields are spread last, so an offlineChatService among them replaces the active one.
 */
function makeOffline(fields: object = {}): void {
  const offlineChatService = { id: 3, is_active: 1 };
  Object.assign(room.consultation ?? {}, { status: 'closed', offlineChatService, ...fields });
}

async function open(params?: ChatParams): Promise<void> {
  await showScreen(QVNewChat, params);
  await pass(200);
}

const canWrite = () => screen.queryByTestId('start_chat') !== null;
/**
 * Counts what arrived in the server's room, not what the screen draws. A bubble marked as not sent
 * does not appear here.
 */
const said = () => room.lines.filter(({ from }) => from === 'member').map(({ text }) => text);

beforeEach(async () => {
  startChatServers();
  await signIn({ canAccessService: true });
});

// A timeout or a server error says nothing about the chat, so it stays open. A 404 and a closed
// status are clear answers and end it.
test.each([
  ['times out', offline, true],
  ['breaks', status(500), true],
  ['finds none', status(404), false],
  ['finds it closed', { status: 'closed' }, false],
])('when the read of a live chat %s, only a clear answer ends it', async (_, answer, isOpen) => {
  network.answer('GET consultations/12', answer);
  await open(live);
  expect(canWrite()).toBe(isOpen);

  // Within five seconds the screen has read again, so the two cases that stayed open above now end
  // as well.
  network.answer('GET consultations/12', { status: 'closed' });
  await pass(5000);
  expect(canWrite()).toBe(false);
  await press('Continue');
  expect(openScreens()).toEqual([]);
});

// The chat has six minutes left. After the first wait about 5:10 remains and nothing is said; 15
// seconds later it is about 4:55, below the limit.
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

// The id is not in begunHere, so neither way back is held. The consultation stays in the store and
// no cancel is sent, since leaving is not ending.
test('on a phone that has not begun it, a chat can be left, and goes on elsewhere', async () => {
  for (const leave of [() => press('Back'), pressBack]) {
    startWith({ consultation: live });
    await open();
    await leave();
    expect([openScreens(), store.getState().consultation?.id]).toEqual([[], 12]);
  }
  expect(network.sent('PUT consultations/12/cancel')).toEqual([]);
});

test("without parameters it shows the flow's chat, also once that has ended", async () => {
  // Marks the chat as begun on this phone, which makes the screen swallow the back press further
  // down.
  begunHere.add(12);
  const doctor = { name: 'Dr Basel' };
  // 3,725,000 ms are 1 hour, 2 minutes and 5 seconds. The check accepts :05 or :06, as rounding
  // and the time spent opening can shift it by one.
  startWith({ consultation: { ...live, doctor, chat: { endChatTime: Date.now() + 3_725_000 } } });
  Object.assign(room.consultation ?? {}, { location: { name: 'Dr Hind' } });
  // The first attempt to end fails and the second succeeds; the loop below goes through them in
  // this order.
  network.answer('PUT consultations/12/cancel', status(500), { consultation_id: 12 });
  chats.say(room, 'doctor', 'Hello');
  await open();
  await pressBack();
  expect(screen.getByTestId('remainingTime')).toHaveTextContent(/^Remaining time: 1:02:0[56]$/);
  // She has taken over meanwhile.
  expect(screen.getByText('Dr Hind')).toBeTruthy();

  // After the failed request an alert is shown and the member can still write. After the accepted
  // one there is no alert and the input is gone.
  for (const isOpen of [true, false]) {
    await press('End the chat');
    await press('End');
    await pass(500);
    expect(alertText() !== undefined).toBe(isOpen);
    if (isOpen) await press('OK');
    await pass(500);
    expect(canWrite()).toBe(isOpen);
  }
  // The store has let go of the consultation, but the screen holds the request it was mounted
  // with, so the messages stay readable.
  expect(store.getState().consultation).toBeNull();
  expect(screen.getByText('Hello')).toBeTruthy();
  expect(screen.queryByTestId('remainingTime')).toBeNull();
  await pressBack();
  expect(openScreens()).toEqual([]);
});

test.each([asOffline, { id: '12', notification: true }])(
  'the push %j opens a running chat as live',
  async (params) => {
    // Here the end is given as 300, not as a point in time as in the tests above, and the screen
    // has to show about five minutes.
    const chat = { groupId: 'consultation-12', chatUserId: '7', endChatTime: 300 };
    // The first read fails, so the screen offers a retry. The second brings a record with a
    // running chat, which makes it live although the parameters speak of an offline chat or a
    // push.
    network.answer('GET consultations/12', offline, {
      ...room.consultation,
      service_provider: 'rocket',
      info: { chat },
    });
    await open(params);
    expect(canWrite()).toBe(false);
    await press('Retry');
    expect(screen.getByTestId('remainingTime')).toHaveTextContent(/ 0(5:0[01]|4:59)$/);
    // Exactly one login: the retry must not connect twice.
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
  // From here the server is silent, so the next two texts stay unconfirmed. The 45 seconds let
  // them turn into failed messages, and the last text is typed but not sent.
  servers.isSilent = true;
  await write('It hurts', true);
  await write('on the left', true);
  await pass(45_000);
  await write('and I feel', false);
  screen.unmount();

  servers.isSilent = false;
  const typed = () => screen.getByTestId('start_chat').props.value;
  // Another chat opens in between to prove that unsent texts are kept by chat: its input is empty
  // and it shows no failed message.
  network.answer('GET consultations/13', chats.open('13', 7, { status: 'in_progress' }).consultation ?? {});
  await open({ ...live, id: 13 });
  expect([typed(), screen.queryByLabelText(/^Not sent/)]).toEqual(['', null]);
  screen.unmount();
  await open(live);
  expect(typed()).toBe('and I feel');
  // Each tap moves a failed text back into the input, next to what is there. The result has the
  // order of writing, with the unfinished text last, and goes out as one message.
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
  // Unsent texts are personal, so after a logout they must be gone from the whole store, not just
  // from the screen.
  act(() => logoutAction(store.dispatch));
  screen.unmount();
  expect(JSON.stringify(store.getState())).not.toContain('It hurts');
});

// The store holds consultation 99 while the push is about 12. Closing has to compare the ids, or
// the member would lose the place with the other doctor.
test('an old push of an ended chat leaves a waiting consultation alone', async () => {
  startWith({ consultation: { id: 99 } });
  network.answer('GET consultations/12', { status: 'closed' });
  await open({ id: '12', notification: true });
  await press('Continue');
  expect([openScreens(), store.getState().consultation]).toEqual([[], { id: 99 }]);
});

test.each([true, false])(
  'a video opens the camera and the microphone where it was begun: %s',
  async (isBegunHere) => {
    if (isBegunHere) begunHere.add(12);
    jest.spyOn(permissions, 'ask').mockResolvedValue(true);
    jest.mocked(checkMicPermission).mockResolvedValue('granted');
    await open({
      ...live,
      serviceProvider: 'opentok',
      apiKey: 'key',
      session_id: 'room',
      token_id: 'secret',
    });
    // Read afresh at each call, because every render gives the session a new props object.
    const session = () => screen.UNSAFE_getByType('CallSession' as never).props as CallSessionProps;
    expect(session().sending).toMatchObject({ publishAudio: isBegunHere, publishVideo: isBegunHere });
    // The button turns the microphone to the opposite of how it started, so it is tried both from
    // on and from off.
    await press('video_microphone');
    expect(session().sending).toMatchObject({ publishAudio: !isBegunHere });
  },
);

test('a video that is found to be over leaves its session', async () => {
  // The answer takes a second, so the video is already on the screen when the chat proves to be
  // over.
  network.answer('GET consultations/12', after(1000, { status: 'closed' }));
  await open({ ...live, serviceProvider: 'opentok', apiKey: 'key', session_id: 'room', token_id: 'secret' });
  // Hidden elements are included so that the null below means the session was removed, and not
  // merely covered by something.
  expect(screen.getByTestId('video_microphone', { includeHiddenElements: true })).toBeTruthy();
  await pass(1000);
  expect(screen.queryByTestId('video_microphone', { includeHiddenElements: true })).toBeNull();
});

// The second text comes 500 ms after the first, within the same burst, so no new signal goes out.
// A pause of a second ends the burst, which gives true, false, and again true, false for the third
// text.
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
  // A text of nothing but white space is empty once tidied and is not sent, so the room still
  // holds one line.
  await fill('start_chat', ' \n ');
  await press('chat_send');
  expect(said()).toEqual(['a\nb']);
});

test('a document is sent only with a permission and an upload, and opens outside the app', async () => {
  const fileUrl = 'https://a.example/cdn/report.PDF';
  const opened = jest.spyOn(links, 'open').mockResolvedValue();
  // The single value is used first: the first attempt is refused and later ones are allowed.
  jest.spyOn(permissions, 'ask').mockResolvedValue(true).mockResolvedValueOnce(false);
  jest
    .spyOn(documentPicker, 'choosePdf')
    .mockResolvedValue({ uri: 'file:///a', type: 'application/pdf', name: 'report 1.pdf' });
  network.answer('POST attachments', status(422, [{ message: 'Too large' }]), { fileUrl });
  await open(live);

  // The first round stops at the permission and uploads nothing. The second reaches the server and
  // is turned down with its message.
  for (const told of [/access to Photos/, /Too large/]) {
    act(() => events.emit('showUploadAction'));
    await press('Upload PDF document');
    await pass(500);
    expect(alertText() ?? '').toMatch(told);
  }
  await press('OK');
  // Tapping the failed document uploads it again, and this time the server gives an address. The
  // space in the file's name has to be escaped on the way, as the next check shows.
  await press(t('chatMessageFailed'));
  await pass(500);
  expect(JSON.stringify(network.sent('POST attachments'))).toContain('report%201.pdf');
  expect(said()).toEqual([fileUrl]);
  // The address ends in .PDF, so the bubble must know a document by its ending whatever the case.
  await press('chat_pdf');
  expect(opened).toHaveBeenCalledWith(fileUrl);
});

test('a photo that the phone has ready only after its chat was left is sent all the same', async () => {
  const fileUrl = 'https://a.example/cdn/rash.jpg';
  const photo = { path: 'file:///rash.jpg', mime: 'image/jpeg' };
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  // The photo is ready after two seconds, but the screen is gone before that. The text then has to
  // travel without the screen's provider, and no connection may stay open behind it.
  jest
    .spyOn(mediaPicker, 'choosePhoto')
    .mockImplementation(() => new Promise((resolve) => setTimeout(() => resolve(photo), 2000)));
  network.answer('POST attachments', { fileUrl });
  await open(live);
  await press('chat_attach');
  await press('Upload image');
  screen.unmount();
  await pass(3000);
  expect([said(), chats.connections()]).toEqual([[fileUrl], 0]);
});

test('a reading that the doctor asks for is entered for the patient, and comes back into the chat', async () => {
  network.answer('GET labs', [{ qvo_lab_id: 345, name: 'Pressure', labUnit: { unit: 'mmHg' } }]);
  // The number at the end of the text, 345, is matched with qvo_lab_id to find the name and the
  // unit of the reading.
  chats.say(room, 'doctor', 'checkLab_pressure-345');
  await open(live);
  await press('Add');
  const { name, params } = openScreens().at(-1) ?? {};
  expect([name, params]).toMatchObject([
    'QVAddNewTrack',
    { phrId: 70, qvo_lab_id: 345, unit: 'mmHg', fromChat: true },
  ]);
  // Plays the other screen's part: it hands back the two values, and the chat sends them as one
  // message.
  act(() => (params as { onComplete(answer: number[]): void }).onComplete([120, 80]));
  await pass();
  expect(said()).toEqual(['Added 120/80']);
});

// The first two share the time and the day of the month but not the month, so each still needs its
// own day. The last two differ by 30 seconds and share one 11:05. The expected list runs from the
// newest back.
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

test('the chat that has used up the plan can be written in', async () => {
  await signIn({ canAccessService: false });
  await open(live);
  expect(canWrite()).toBe(true);
});

test('a member without access subscribes, and returns to the chat', async () => {
  await signIn({ canAccessService: false });
  makeOffline();
  await open(asOffline);
  expect(canWrite()).toBe(false);
  await press('Request Call');
  expect(openScreens()).toMatchObject([{ name: 'QVSubscriptionOverview' }]);
  // Stands for the end of the purchase: the screen kept before subscribing opens again with its
  // own parameters.
  act(openAfterPlan);
  await pass();
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVNewChat', params: asOffline });
});

// consultation_enabled is 0 in all three rows and does not decide. An explicit false for
// is_offline_chat_enabled closes the chat; a missing value leaves it open.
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
  startWith({ consultation: { id: 99 } });
  makeOffline();
  network.answer('PUT offline-chats/12/close', status(422, [{ message: 'Not now' }]));
  await open(asOffline);
  for (const label of ['Chat actions', 'Ending the offline chat', 'End']) await press(label);
  expect([alertText(), openScreens().length]).toEqual(['Not now', 1]);

  await press('OK');
  // The server's record turns inactive before the room ends, so a read set off by the end finds
  // both in agreement.
  makeOffline({ offlineChatService: { id: 3, is_active: 0 } });
  chats.end(room);
  await pass(500);
  expect(screen.getByText('The offline chat with the doctor is ended')).toBeTruthy();
  expect(store.getState().consultation).toMatchObject({ id: 99 });
});

// The advice is due in both rows, so the active flag alone decides whether the sheet appears.
test.each([
  [1, true],
  [0, false],
])('a chat that has ended asks nothing (%d)', async (is_active, asks) => {
  makeOffline({ offlineChatService: { id: 3, is_active }, ...recommended('advice', 3.5, 3) });
  await open(asOffline);
  expect(QVActionSheet.isShowing()).toBe(asks);
});

// With a 5 day reminder the drug case asks at half a day, at 3 days and just after the course at
// 5.5, and is silent at 6.5. The lab case keeps to its own days, with the reminder set to 0.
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
] as const)('a %s case after %d days of %d follows up with %s', async (kind, days, n, prefix) => {
  expect((await dueFollowUp({ consultationId: 12, ...recommended(kind, days, n) }))?.prefix).toBe(prefix);
});

test('the answer to a follow-up goes to the doctor, and only "Continue" ends the asking', async () => {
  const fields = recommended('lab', 5.5, 0);
  const isStillDue = async (consultationId = 12) => Boolean(await dueFollowUp({ consultationId, ...fields }));
  makeOffline(fields);
  await open(asOffline);
  await press('Yes');
  expect(said()).toEqual(['The lab tests have been done']);
  expect(tracked('Offline chat engaged')).toMatchObject([{ Type: 'lab', Answer: 'yes' }]);
  // Answering does not store the marker. After "Continue" consultation 12 is done with, 13 is
  // still due, and the upload choice opens because this reminder asks for a file.
  expect(await isStillDue()).toBe(true);
  await press('Continue');
  expect([await isStillDue(), await isStillDue(13), alertText()]).toEqual([false, true, 'Upload file']);
});
