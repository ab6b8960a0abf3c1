/*
 * Drives the tracking of consultation 5 from outside: a faked network answers the requests, a
 * faked channel delivers events, and `pass` moves the time on. The tests start a wait, let
 * something happen, and then look at the stored request, the open screens, the channels held or
 * the requests sent. The count of `CURRENT` matters because the poll and the hand-over ask the
 * same endpoint, so one loop too many shows in it.
 */
import { QVBridge } from '#/bridge/QVBridge';
import { moveToRejectReason } from '#/consultation/flow/moveToRejectReason';
import { Next } from '#/consultation/shared/Next';
import { events } from '#/core/events';
import { navigate } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';
import { clearConsultation, postConsultation, updateDoctorBannerStatus } from '#/core/store/actions';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { realtime } from '#/testing/realtime';
import { alertText, press, show } from '#/testing/screen';
import { cancelWait, closeConsultation } from './closeConsultation';
import { stopTracking } from './stopTracking';

const CURRENT = 'GET consultations/current';
const CANCEL = 'PUT consultations/5/cancel';
const WAITING_ROOM = 'QVWaitingRoomVariantB';

const request = {
  id: 5,
  medium: 'Chat',
  questionBody: 'I have a headache',
  pusherConnection: { channel_name: 'private-5', auth_key: 'key', cluster: 'eu' },
  patient: { phrId: 3, name: 'Amal' },
  checkOnGoingConsultation: true,
  checkFollowUp: true,
  donePreviewQuestion: true,
  movedToPreview: true,
  donePreview: true,
  donePreQ: true,
  linked: true,
};
const location = { id: 9, name: 'Dr Rana', specialty: { name: 'Cardiology' } };
const begun = { consultation_id: 5, status: 'in_progress', medium: 'Chat' };
/**
 * The filled `info` is what the hand-over waits for. Tests that answer with an empty one keep it
 * waiting.
 */
const chat = { ...begun, info: { chat: { groupId: 'room', endChatTime: 60 } } };
const call = { ...begun, medium: 'GSM', service_provider: 'opentok', info: { voip: { callId: 'call' } } };

/**
 * The three seconds leave time for a close to arrive while the cancel is still unanswered.
 */
const slowCancel = after(3000, { consultation_id: 5 });

const screens = () => openScreens().map(({ name }) => name);
const stored = () => store.getState().consultation;
const isMinimised = () => store.getState().general.doctorBannerStatus;
const minimise = () => store.dispatch(updateDoctorBannerStatus({ value: true, page: 'test' }));

async function wait(fields = {}) {
  await signIn();
  await Next({ ...request, ...fields }, 'test');
}

/**
 * The id comes as a string, though the request holds the number 5, and `event` is spread last so
 * that a test can name another consultation.
 */
async function tell(event: object) {
  realtime.publish('private-5', 'call-status', { consultationId: '5', ...event });
  await pass();
}

// By default the record read by id is closed and has a doctor, so an end counts as an ordinary
// one. Tests of a vain wait answer with a record of their own.
beforeEach(() => {
  network.answer('GET consultations/5', { consultation_id: 5, status: 'closed', location });
  jest.replaceProperty(device, 'os', 'ios');
  Object.assign(QVBridge, {
    startIOSWidget: jest.fn(),
    stopWidget: jest.fn(),
    startWaitingRoomService: undefined,
  });
});
// The followed id, the channel and the interval live outside the store, and would otherwise run on
// into the next test.
afterEach(stopTracking);

test('a second start leaves one channel, one poll and one widget', async () => {
  network.answer(CURRENT, { consultation_id: 5, status: 'open' });
  await wait();
  await Next(request, 'test');
  await tell({ status: 'waiting_free_doctor' });
  // Thirty seconds hold two polls, at 15 and 30. A second timer would bring the count to four.
  await pass(30_000);
  expect([realtime.channels(), network.sent(CURRENT).length]).toEqual([['private-5'], 2]);
  expect(jest.mocked(QVBridge.startIOSWidget)?.mock.calls).toEqual([
    [{ consultationId: '5', userName: 'Amal', medium: 'Chat with a doctor', mediumIcon: 'ic_chat' }],
  ]);
});

test('an Android build with a service of its own starts that once, in place of the channel', async () => {
  jest.replaceProperty(device, 'os', 'android');
  const service = jest.fn();
  QVBridge.startWaitingRoomService = service;
  await wait();
  // The second start takes the stored request rather than the plain `request`, which lacks the
  // `androidPusher` mark.
  await Next(stored() ?? {}, 'test');
  expect(service.mock.calls).toEqual([
    [
      expect.stringMatching(/pusher-auth\?stable=1&access-token=access/),
      request.pusherConnection,
      'Chat',
      'Amal',
    ],
  ]);
  expect(realtime.channels()).toEqual([]);
});

test('the accepting doctor joins the request; another consultation’s does not', async () => {
  await wait();
  await tell({ consultationId: 4, status: 'in_queue', location });
  expect(stored()?.doctor).toBeUndefined();
  await tell({ status: 'in_queue', location });
  expect(stored()).toMatchObject({
    id: 5,
    status: 'in_queue',
    doctor: { id: 9, speciality: { name: 'Cardiology' } },
  });
  store.dispatch(clearConsultation());
  // The new question has no id yet. `handlePusherResponse` compares undefined with the followed 5
  // and leaves the doctor out of it.
  store.dispatch(postConsultation({ medium: 'GSM' }));
  await tell({ status: 'in_queue', location });
  expect(stored()).toEqual({ medium: 'GSM' });
});

describe('the hand-over', () => {
  test.each([
    [chat, 'QVNewChat'],
    [call, 'QVVoIPPage'],
  ])('waits in one loop for the room, and then ends the tracking (%#)', async (record, screen) => {
    network.answer(CURRENT, { ...record, info: {} });
    await wait();
    minimise();
    await keyValue.set('waitingRoomTimeStamp_5', '1');
    await tell({ status: 'in_progress', medium: record.medium });
    // The same event comes twice on purpose: a second loop would add its own reads to the four
    // that are expected after six seconds.
    await tell({ status: 'in_progress', medium: record.medium });
    await pass(6000);
    expect([network.sent(CURRENT).length, screens()]).toEqual([4, [WAITING_ROOM]]);

    network.answer(CURRENT, record);
    // A minute would hold four more polls, so a count that goes only from 4 to 5 shows that both
    // the loop and the poll have ended with the opened screen.
    await pass(60_000);
    expect([network.sent(CURRENT).length, screens()]).toEqual([5, [WAITING_ROOM, screen]]);
    expect([realtime.channels(), isMinimised(), await keyValue.get('waitingRoomTimeStamp_5')]).toEqual([
      [],
      false,
      null,
    ]);
    expect(stored()?.pusherConnection).toEqual(request.pusherConnection);
    expect(tracked('Consultation Started')).toMatchObject([{ 'Consultation Id': 5 }]);
  });

  test('of a call by phone reads once, and stays in the waiting room', async () => {
    network.answer(CURRENT, { ...call, service_provider: 'twilio', info: {}, location });
    await wait({ medium: 'GSM' });
    await tell({ status: 'in_progress', medium: 'GSM' });
    // Stops just short of the first poll at 15 seconds, so the one request counted is the
    // hand-over's own.
    await pass(14_000);
    expect([network.sent(CURRENT).length, screens(), realtime.channels()]).toEqual([
      1,
      [WAITING_ROOM],
      ['private-5'],
    ]);
    expect(stored()?.doctor?.name).toBe('Dr Rana');
  });

  test('comes by the poll when the channel is silent', async () => {
    // The first poll, at 15 seconds, fails and must leave the wait as it is. The second, at 30,
    // brings the chat.
    network.answer(CURRENT, status(500), chat);
    await wait();
    await pass(30_000);
    expect(screens()).toEqual([WAITING_ROOM, 'QVNewChat']);
  });

  // The type of the id tells the two chats apart: the number 5 belongs to the one the hand-over
  // opens, the string '5' to the one that was there already.
  test.each([
    ['an older chat gives way', { offlineChat: { consultation_id: 3 } }, 5],
    ['its own chat, which a push has opened, stays', { id: '5', notification: true }, '5'],
  ])('finds the member in a chat: %s', async (_, params, id) => {
    network.answer(CURRENT, chat);
    await wait();
    navigate('QVNewChat', params);
    await tell({ status: 'in_progress', medium: 'Chat' });
    expect([screens(), openScreens().at(-1)?.params]).toMatchObject([[WAITING_ROOM, 'QVNewChat'], { id }]);
  });

  test('names who has the consultation now', async () => {
    // The event of the queue names doctor 9, but the record read at the hand-over names doctor 10,
    // and the later reading has to win.
    network.answer(CURRENT, { ...chat, location: { id: 10, name: 'Dr Hind' } });
    await wait();
    await tell({ status: 'in_queue', location });
    await tell({ status: 'in_progress', medium: 'Chat' });
    expect([screens().at(-1), stored()?.doctor?.name]).toEqual(['QVNewChat', 'Dr Hind']);
  });

  test('opens no other consultation than the one that has begun', async () => {
    // The event is about 5 while the server's current consultation is 6, so the id of the record
    // that was read has to be checked as well.
    network.answer(CURRENT, { ...chat, consultation_id: 6 });
    await wait();
    await tell({ status: 'in_progress', medium: 'Chat' });
    expect([screens(), stored()?.id]).toEqual([[WAITING_ROOM], 5]);
  });

  test('opens nothing when a close overtakes it', async () => {
    // The read takes a second, and the close arrives within it. The count of 1 after a minute
    // shows that neither a retry nor the poll goes on.
    network.answer(CURRENT, after(1000, chat));
    await wait();
    await tell({ status: 'in_progress', medium: 'Chat' });
    await tell({ status: 'closed' });
    await pass(60_000);
    expect([screens(), stored(), network.sent(CURRENT).length]).toEqual([[WAITING_ROOM], null, 1]);
  });
});

describe('the end', () => {
  test('by the channel leaves nothing behind', async () => {
    // An end heard on the channel emits this event, while the poll calls `popToTop` itself. That
    // is why this test counts events and the next one looks at the screens.
    const popped = jest.fn();
    const stop = events.on('PopToTop', popped);
    await wait();
    minimise();
    await keyValue.set('inProgressChat', '{}');
    await tell({ status: 'closed' });
    stop();
    expect([stored(), isMinimised(), realtime.channels(), popped.mock.calls.length]).toEqual([
      null,
      false,
      [],
      1,
    ]);
    expect([await keyValue.get('inProgressChat'), Constants.widgetStarted]).toEqual([null, false]);
  });

  test.each([
    ['none is current', status(404)],
    ['a booked one is', { consultation_id: 4, status: 'scheduled' }],
  ])('by the poll, when %s', async (_, answer) => {
    network.answer(CURRENT, answer);
    await wait();
    await pass(60_000);
    expect([stored(), screens(), network.sent(CURRENT).length]).toEqual([null, [], 1]);
  });

  test('of a poll that is answered late spares the question begun meanwhile', async () => {
    network.answer(CURRENT, after(3000, status(404)));
    await wait();
    // The poll goes out at 15 seconds and is answered at 18. In between the wait is closed, so the
    // id noted before the request no longer matches and the 404 is dropped.
    await pass(15_000);
    closeConsultation();
    store.dispatch(postConsultation({ medium: 'GSM' }));
    await pass(3000);
    expect([stored(), screens(), realtime.channels()]).toEqual([{ medium: 'GSM' }, [WAITING_ROOM], []]);
  });

  test.each([
    ['the channel', { location: null }, () => tell({ status: 'closed' })],
    ['the poll', { location: null }, () => pass(15_000)],
    [
      'the channel, after one has given it up',
      { location, doctorConference: { status: 'cancelled', duration: 0 } },
      () => tell({ status: 'closed' }),
    ],
  ])('without a doctor is told by %s, and the question can be asked again', async (_, fields, end) => {
    network.answer(CURRENT, status(404));
    network.answer('GET consultations/5', { consultation_id: 5, status: 'closed', ...fields });
    await wait();
    store.dispatch(postConsultation({ ...stored(), longWait: true }));
    await show();
    await end();
    await pass();
    expect(alertText()).toMatch(/ended before a doctor came/);
    await press('New Consultation');
    expect(openScreens().at(-1)).toMatchObject({
      name: 'QVConsultationForm',
      params: { medium: 'Chat', preQuestionBody: request.questionBody },
    });
    expect(stored()?.id).toBeUndefined();
  });

  // The counterpart of the vain waits above. In the first case the record names a doctor. In the
  // second it names none, but the member's cancel is still under way when the close arrives, and
  // their own end is no news to them.
  test.each([
    ['a doctor whom the app missed', location, false],
    ['a cancel of the member’s own', null, true],
  ])('by %s is no vain wait', async (_, doctor, isCancelled) => {
    network.answer(CANCEL, slowCancel);
    network.answer('GET consultations/5', { consultation_id: 5, status: 'closed', location: doctor });
    await wait();
    await show();
    if (isCancelled) cancelWait(5);
    await tell({ status: 'closed' });
    await pass(3000);
    expect([stored(), alertText()]).toEqual([null, undefined]);
  });

  test.each([200, 500])('by the member’s cancel, answered with %i', async (code) => {
    network.answer(CANCEL, status(code, { consultation_id: 5 }));
    // After a failed cancel the server still calls the consultation open, so the request has to
    // stay in the store and no confirmed cancellation may be tracked.
    network.answer('GET consultations/5', { status: 'open' });
    await wait();
    moveToRejectReason(request, store.getState().loggedUser);
    // The reasons screen gets its callback through `Constants`, so the test confirms by calling it
    // directly.
    const { onConfirm } = Constants.rejectReasonsParams as { onConfirm(): Promise<{ code?: number }> };
    expect((await onConfirm()).code).toBe(code);
    await pass();
    expect(stored() === null).toBe(code === 200);
    expect(tracked('Consultation Cancellation Confirmed')).toMatchObject(
      code === 200 ? [{ 'consultation-id': 5, 'follow-up': 'false', 'member-id': 7, medium: 'Chat' }] : [],
    );
  });
});
