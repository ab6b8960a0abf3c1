/*
 * Mounts the two hooks that follow a consultation and show it, and plays the server, the channel,
 * the clock and the phone around them. A test starts with `begin`, changes what the network
 * answers, and then causes a read by a channel event, an app event or the passing of time. What it
 * compares is mostly the open screens, the stored consultation and the alert text. Answers are
 * keyed by method and path, so the current consultation and the one asked for by its id can say
 * different things, which the tests of the end rely on.
 */
import { act } from '@testing-library/react-native';
import { AppState, type AppStateStatus, Keyboard } from 'react-native';

import { QVBridge } from '#/bridge/QVBridge';
import { moveToRejectReason } from '#/consultation/flow/moveToRejectReason';
import { Next } from '#/consultation/shared/Next';
import { openConsultation } from '#/consultation/shared/running';
import { events } from '#/core/events';
import { navigate } from '#/core/navigation';
import type { ConsultationStatus } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { learnServerTime } from '#/core/session/serverClock';
import { clearConsultation, keptQuestion, postConsultation } from '#/core/store/actions';
import { momentOf } from '#/core/time/moments';
import { device } from '#/platform/device';
import { storage } from '#/platform/storage/fastStore';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { type Answer, after, network, offline, status } from '#/testing/network';
import { realtime } from '#/testing/realtime';
import { alertText, press, show } from '#/testing/screen';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { cancelWait, closeConsultation } from './closeConsultation';
import { look } from './look';
import { howToShow } from './showing';
import { useFollowing } from './useFollowing';
import { useShowing } from './useShowing';

// `playLoop` has to return a function, since its caller gets back the means to stop the sound.
jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {}, routeCallAudio() {} }));

const CURRENT = 'GET consultations/current';
const OWN = 'GET consultations/5';
const CANCEL = 'PUT consultations/5/cancel';
const WAITING_ROOM = 'QVWaitingRoomVariantB';

/**
 * The id has to agree with the 5 in `OWN` and `CANCEL`, and the channel name with the one that
 * `become` publishes on.
 */
const request = {
  id: 5,
  medium: 'Chat',
  questionBody: 'I have a headache',
  pusherConnection: { channel_name: 'private-5', auth_key: 'key', cluster: 'eu' },
  patient: { phrId: 3, name: 'Amal' },
  reached: 'sent' as const,
  haveFollowUp: false,
  linked: true,
};
const location = { id: 9, name: 'Dr Rana', specialty: { name: 'Cardiology' } };
const info = { questionBody: request.questionBody };
/**
 * The records below build on one another: `waiting` and `accepted` add a status to this, `begun`
 * moves `accepted` on, and `chat` and `call` give `begun` its room. The casts let a later record
 * replace the null location and widen `info`.
 */
const one = { consultation_id: 5, medium: 'Chat', location: null as object | null, info: info as object };
const waiting = { ...one, status: 'waiting_free_doctor' };
const accepted = { ...one, status: 'in_queue', location };
const begun = { ...accepted, status: 'in_progress' };
const chat = { ...begun, info: { ...info, chat: { groupId: 'room', endChatTime: 60 } } };
const call = {
  ...begun,
  medium: 'GSM',
  service_provider: 'opentok',
  info: { ...info, voip: { callId: 'call', token: 'secret' } },
};
/**
 * Has an id of its own, 4, so that it can stand beside the waiting 5. Its hour is 3,600,000 ms
 * after this module loads.
 */
const booked = { consultation_id: 4, status: 'scheduled', scheduled_to: momentOf(Date.now() + 3_600_000) };

const slowCancel = after(3000, { consultation_id: 5 });

const screens = () => openScreens().map(({ name }) => name);
const stored = () => store.getState().consultation;

/**
 * `useFollowing` reads the server and `useShowing` acts on what was read. Mounted together they
 * can be tested without the app's own root.
 */
function Following() {
  useFollowing();
  useShowing();
  return null;
}

/**
 * Set by `begin`, so it can be called only after that.
 */
let comeBack: (state: AppStateStatus) => void;

/**
 * Signs in, mounts the hooks and posts the question, with `fields` laid over `request`. With null
 * nothing is posted, as for a member who only has a booked consultation.
 */
async function begin(fields: object | null = {}) {
  await signIn();
  // The spy must be there before the hooks mount, or the listener that they add would not be among
  // its calls.
  const listen = jest.spyOn(AppState, 'addEventListener');
  comeBack = (state) => {
    for (const [name, listener] of listen.mock.calls) if (name === 'change') listener(state);
  };
  await show(<Following />);
  if (fields) await act(() => Next({ ...request, ...fields }));
  await pass();
}

/** The servers change the record, and the channel says so, as often as it likes. */
async function become(answer: Answer, times = 1) {
  // The answer is set before the event goes out, because the event is what makes the hooks read.
  // With `times` at 2 the same news comes twice, which must not open or tell anything twice.
  network.answer(CURRENT, answer);
  for (let time = 0; time < times; time += 1) realtime.publish('private-5', 'call-status', {});
  await pass();
}

beforeEach(() => {
  // The end of a wait is told only for consultations in `begunHere`, so both ids are put there.
  begunHere.add(4);
  begunHere.add(5);
  network.answer(CURRENT, waiting);
  // Once the current answer no longer names 5, this is what the server says of it by its id: it is
  // over.
  network.answer(OWN, { ...waiting, status: 'closed' });
  jest.replaceProperty(device, 'os', 'ios');
  // `QVBridge` is one object for the whole run, so the mocks are laid anew for each test. The
  // service is put back to undefined, or the Android test would leave its own behind.
  Object.assign(QVBridge, {
    startIOSWidget: jest.fn(),
    stopWidget: jest.fn(),
    startWaitingRoomService: undefined,
  });
});

// A call that has begun opens from anywhere but its own room, while a chat is merely offered to a
// member who is elsewhere. `as const` keeps the words as literal types, which `howToShow` asks
// for.
test.each([
  ['begun', 'call', 'elsewhere', 'open'],
  ['begun', 'call', 'free', 'open'],
  ['begun', 'call', 'room', 'nothing'],
  ['begun', 'chat', 'free', 'open'],
  ['begun', 'chat', 'wait', 'open'],
  ['begun', 'chat', 'elsewhere', 'offer'],
  ['begun', 'chat', 'room', 'nothing'],
  ['begun', 'phone', 'wait', 'nothing'],
  ['waiting', 'chat', 'free', 'open'],
  ['waiting', 'chat', 'elsewhere', 'offer'],
  ['accepted', 'call', 'wait', 'nothing'],
] as const)('%s by %s, with the member at "%s": %s', (stage, by, place, expected) => {
  expect(howToShow({ stage, by, place, isNew: true })).toBe(expected);
});

test('a wait that was minimised is left so while it only goes on', () => {
  // The same place with `isNew` true gives "open" for a waiting chat in the table above. Here the
  // consultation has been shown before, so it is offered instead of being put in front again.
  expect(howToShow({ stage: 'accepted', by: 'chat', place: 'free', isNew: false })).toBe('offer');
});

test('one channel, one poll and one widget follow a wait, and a logout ends them', async () => {
  await begin();
  // The same question once more must add no second channel, timer or widget.
  await act(() => Next(request));
  const reads = network.sent(CURRENT).length;
  // At one read in 15 seconds, 30 seconds give 2 reads. A second timer would give 4.
  await pass(30_000);
  expect([realtime.channels(), network.sent(CURRENT).length - reads]).toEqual([['private-5'], 2]);
  expect(jest.mocked(QVBridge.startIOSWidget)?.mock.calls).toEqual([
    [{ consultationId: '5', userName: 'Amal', medium: 'Chat with a doctor', mediumIcon: 'ic_chat' }],
  ]);
  // With nothing stored the request becomes null, and the cleanups of the effects leave the
  // channel and stop the widget.
  act(() => void store.dispatch(clearConsultation()));
  expect([realtime.channels(), jest.mocked(QVBridge.stopWidget)?.mock.calls.length]).toEqual([[], 1]);
});

test('an Android build with a service of its own starts that once, in place of the channel', async () => {
  // Both conditions of the native path are needed: the system is Android and the bridge has the
  // service. The hook then returns before it sets up the channel, hence the empty list at the end.
  jest.replaceProperty(device, 'os', 'android');
  const service = jest.fn();
  QVBridge.startWaitingRoomService = service;
  await begin();
  // Posts what is stored already. The effect depends on the channel's name, which is the same, so
  // the service is not started twice.
  await act(() => Next(stored() ?? {}));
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

test('the doctor who accepts joins the request, another may take over, and one may give it back', async () => {
  await begin();
  await become(accepted);
  expect(stored()).toMatchObject({ status: 'in_queue', doctor: { name: 'Dr Rana' } });
  await become({ ...accepted, location: { id: 10, name: 'Dr Hind' } });
  expect(stored()?.doctor?.name).toBe('Dr Hind');
  // This record has a null location, which has to take the doctor out of the stored request again.
  await become(waiting);
  expect([stored()?.doctor, screens()]).toEqual([undefined, [WAITING_ROOM]]);
});

test.each<[string, () => unknown]>([
  ['the app comes back to the front', () => comeBack('active')],
  ['a lost line is back', () => events.emit('lineIsBack')],
  ['the channel is connected again', () => realtime.report('connected')],
  ['nothing was heard for a while', () => pass(15_000)],
])('is read again when %s', async (_, happen) => {
  await begin();
  // Nothing is published on the channel after this change, so the new answer can only be found by
  // the read that the row's own trigger causes.
  network.answer(CURRENT, chat);
  await act(async () => void happen());
  await pass();
  expect(screens()).toEqual([WAITING_ROOM, 'QVNewChat']);
});

test.each([
  [0, 0],
  [0, -8],
  [-2, 0],
  [2, 0],
])(
  'a follow-up is found by a phone %i hours off, when its doctor comes %i minutes after its hour',
  async (hours, minutes) => {
    // The phone's clock is moved, and the server's time is then given as it was before. In the row
    // of 2 the phone runs two hours ahead, and the wait must still be counted by the server's
    // time.
    const now = Date.now();
    jest.setSystemTime(now + hours * 3_600_000);
    learnServerTime(now);
    network.answer(CURRENT, booked);
    await begin(null);
    await act(() => look());
    // For -8 this is 3,600,000 - 480,000 = 3,120,000 ms, or 52 minutes. The call must be found 15
    // seconds later, so the frequent reads have to be under way well before the hour itself.
    await pass(3_600_000 + minutes * 60_000);
    expect(screens()).toEqual([]);
    network.answer(CURRENT, { ...call, consultation_id: 4 });
    await pass(15_000);
    expect([screens(), stored()?.id]).toEqual([['QVVoIPPage'], 4]);
  },
);

test('a follow-up is found at its hour, though the server goes on naming another that waits', async () => {
  const BOOKED = 'GET consultations/4';
  network.answer(CURRENT, booked);
  network.answer(BOOKED, { ...call, consultation_id: 4 });
  await begin(null);
  // This read makes the booked 4 known. The next one names 5, and 4 must not be forgotten over it.
  await act(() => look());
  network.answer(CURRENT, waiting);
  await act(() => look());
  // Before its hour 4 is not asked for by its id, since the list of requests sent is empty.
  expect([stored()?.id, network.sent(BOOKED)]).toEqual([5, []]);

  // One hour and one pause of 15 seconds: 3,600,000 + 15,000.
  await pass(3_615_000);
  expect([screens().at(-1), stored()?.id]).toEqual(['QVVoIPPage', 4]);
  // When 4 is over, the consultation that still waits takes its place in the store again.
  network.answer(BOOKED, { consultation_id: 4, status: 'closed' });
  await pass(15_000);
  expect(stored()?.id).toBe(5);
});

test('a booked call opens at its hour, though another doctor is in the chat', async () => {
  network.answer(CURRENT, booked);
  network.answer('GET consultations/4', { ...call, consultation_id: 4 });
  await begin(null);
  await act(() => look());
  network.answer(CURRENT, chat);
  await act(() => look());
  await pass();
  expect(screens().at(-1)).toBe('QVNewChat');
  // At its hour the call belongs to another consultation than the open chat, so the member counts
  // as elsewhere, and a call opens from there too.
  await pass(3_615_000);
  expect(screens().at(-1)).toBe('QVVoIPPage');
});

test('a follow-up that is given up on another phone is told to the screens that show it', async () => {
  const onChange = jest.fn();
  const stop = events.on('changed', onChange);
  // The answers are used up in this order, one for each read.
  network.answer(CURRENT, booked, booked, status(404));
  await begin(null);
  // The counts are running totals. The first read finds the booking, the second finds it
  // unchanged, and neither is news. The third finds none, which is told once.
  for (const times of [0, 0, 1]) {
    await act(() => look());
    await pass();
    expect(onChange).toHaveBeenCalledTimes(times);
  }
  stop();
});

describe('what has begun', () => {
  test.each([
    [chat, 'QVNewChat'],
    [call, 'QVVoIPPage'],
  ])('opens once, as soon as the server has its room (%#)', async (record, screen) => {
    // The medium asked for has to match the record, as it takes part in choosing the chat or the
    // call screen.
    await begin({ medium: record.medium });
    // In progress but without a group or a call to join, so there is nothing to open yet.
    await become({ ...record, info: {} }, 2);
    await pass(6000);
    expect(screens()).toEqual([WAITING_ROOM]);
    await become(record, 2);
    // At 15 seconds a pause this leaves time for four more reads, none of which may open the
    // screen or track the start again.
    await pass(60_000);
    expect([screens(), tracked('Consultation Started').length]).toEqual([[WAITING_ROOM, screen], 1]);
  });

  test.each([
    [chat, ['QVDrugsAddEdit']],
    [call, ['QVDrugsAddEdit', 'QVVoIPPage']],
  ])('closes no form (%#)', async (record, expected) => {
    await begin();
    // Going home takes the waiting room off the stack, so the member is elsewhere when the doctor
    // comes. The chat is then offered and leaves the form on top, while the call opens above it.
    navigate('HomePage' as never);
    navigate('QVDrugsAddEdit', {} as never);
    await become(record);
    expect(screens()).toEqual(expected);
  });

  test.each([
    ['a sheet', () => QVActionSheet.show({ title: 'Every day' })],
    ['the keyboard', () => void jest.spyOn(Keyboard, 'isVisible').mockReturnValue(true)],
  ])('is told above %s, which hides the bar that leads there', async (_, cover) => {
    await begin();
    navigate('HomePage' as never);
    navigate('QVDrugsAddEdit', {} as never);
    // Either cover makes `tell` ask with an alert instead of announcing, because the bar cannot be
    // seen or pressed.
    act(cover);
    await become(chat);
    expect(alertText()).toBe('Your doctor is in the chat');
    await press('Back to the consultation');
    // The form is still there beneath the chat, with whatever was filled in.
    expect(screens()).toEqual(['QVDrugsAddEdit', 'QVNewChat']);
  });

  test('leaves a question that has only just opened', async () => {
    await begin();
    navigate('HomePage' as never);
    navigate('QVDrugsAddEdit', {} as never);
    // An open alert counts as a layer too, but `tell` leaves it out: a second question in its
    // place would take away the one being read.
    act(() => QVAlert.show({ title: 'Cancel that consultation?' }));
    await become(chat);
    expect(alertText()).toContain('Cancel that consultation?');
  });

  test('closes no form either that stands above an older chat, once the member goes there', async () => {
    await begin();
    navigate('HomePage' as never);
    navigate('QVNewChat', { offlineChat: { consultation_id: 3 } } as never);
    navigate('QVDrugsAddEdit', {} as never);
    await become(chat);
    // The older chat lay under the form. Going to the new one must end with a single chat, above
    // the form, and not by going back to the old place and dropping the form.
    act(() => openConsultation(stored() ?? {}));
    expect(screens()).toEqual(['QVDrugsAddEdit', 'QVNewChat']);
  });

  test('by phone stays in the waiting room, with its doctor', async () => {
    await begin({ medium: 'GSM' });
    // With this provider and no room in `info` the doctor rings the member's phone. There is no
    // screen to open, so the waiting room stays.
    await become({ ...call, service_provider: 'twilio', info: {} });
    expect([screens(), stored()?.doctor?.name, realtime.channels()]).toEqual([
      [WAITING_ROOM],
      'Dr Rana',
      ['private-5'],
    ]);
  });

  test('is not taken back by an answer that was asked for before', async () => {
    await begin();
    // The first read is answered after 3 seconds with the older state, the second at once with the
    // chat. The late answer comes last and must not set the consultation back to waiting.
    network.answer(CURRENT, after(3000, waiting), chat);
    act(() => void look());
    act(() => void look());
    await pass(3000);
    expect([screens(), stored()?.status]).toEqual([[WAITING_ROOM, 'QVNewChat'], 'in_progress']);
  });
});

describe('the end', () => {
  test.each<[string, Answer, string]>([
    ['none is current', status(404), 'closed'],
    ['a booked one is', booked, 'closed'],
    ['none is current, and the app does not know the word for its end', status(404), 'expired'],
  ])('leaves nothing behind when %s', async (_, answer, end) => {
    // The third row's status is a word unknown to the app. As the current answer has stopped
    // naming 5, it still counts as an end.
    network.answer(OWN, { ...waiting, status: end });
    await begin();
    await become(answer, 2);
    // Later reads get the same answer and must bring nothing back.
    await pass(60_000);
    expect([stored(), screens(), realtime.channels()]).toEqual([null, [], []]);
  });

  test('closes nothing else, and spares the question begun meanwhile', async () => {
    await begin();
    navigate('QVDrugsAddEdit', {} as never);
    // The read is still on its way when the consultation is closed and a new question is stored.
    // When its 404 comes, it speaks of the old one and must touch neither the new question nor the
    // form.
    network.answer(CURRENT, after(3000, status(404)));
    act(() => void look());
    act(closeConsultation);
    act(() => void store.dispatch(postConsultation({ medium: 'GSM' })));
    await pass(3000);
    expect([stored(), screens()]).toEqual([{ medium: 'GSM' }, ['QVDrugsAddEdit']]);
  });

  test('is not believed while the server says nothing of it', async () => {
    await begin();
    // The first request by id fails and the second says closed. A 404 for the current one is no
    // proof by itself, so 5 stays stored until the second answer.
    network.answer(OWN, offline, { ...waiting, status: 'closed' });
    await become(status(404));
    expect(stored()?.id).toBe(5);
    // The shorter pause after a failed read is 5 seconds.
    await pass(5000);
    expect(stored()).toBeNull();
  });

  test.each([
    ['nobody had come', { location: null }],
    ['the doctor had given it up', { location, doctorConference: { status: 'cancelled', duration: 0 } }],
  ])('without a doctor is told, and the question can be asked again: %s', async (_, fields) => {
    // In the second row a doctor is named, but the conference was cancelled with a duration of 0,
    // so it counts as nobody having come.
    network.answer(OWN, { ...waiting, status: 'closed', ...fields });
    await begin();
    await become(status(404));
    expect(alertText()).toMatch(/ended before a doctor came/);
    await press('New Consultation');
    expect(openScreens().at(-1)).toMatchObject({ name: 'QVConsultationForm', params: { medium: 'Chat' } });
    // The text is kept for the new form, while the old id is gone, so that asking again makes a
    // new consultation.
    expect(keptQuestion(store.getState())?.preQuestionBody).toBe(request.questionBody);
    expect(stored()?.id).toBeUndefined();
  });

  test('without a doctor is not told on a phone that has not begun it', async () => {
    // Undoes what `beforeEach` added to `begunHere`. The consultation is still cleared, but
    // without a word.
    storage.delete('consultationsBegun');
    await begin();
    await become(status(404));
    expect([stored(), alertText()]).toEqual([null, undefined]);
  });

  test('without a doctor is told only after a question that is open', async () => {
    await begin();
    // The alert about the end has to wait for this answer. Shown at once, it would replace a
    // question that the member is about to answer.
    act(() => askFirst({ title: 'Delete Panadol?' }, () => {}));
    await become(status(404));
    expect(alertText()).toMatch(/Panadol/);
    await press('No');
    await pass(2000);
    expect(alertText()).toMatch(/ended before a doctor came/);
  });

  test.each([
    ['a doctor whom the app missed', location, false],
    ['a cancel of the member’s own', null, true],
  ])('by %s is no vain wait', async (_, doctor, isCancelled) => {
    network.answer(CANCEL, slowCancel);
    network.answer(OWN, { ...waiting, status: 'closed', location: doctor });
    await begin();
    // Not awaited: the cancel takes 3 seconds, and the end is read while it is still under way. It
    // must already count as the member's own doing.
    if (isCancelled) cancelWait(5);
    await become(status(404));
    await pass(3000);
    expect([stored(), alertText()]).toEqual([null, undefined]);
  });

  test.each([200, 500])('by the member’s cancel, answered with %i', async (code) => {
    network.answer(CANCEL, status(code, { consultation_id: 5 }));
    network.answer(OWN, { status: 'open' });
    await begin();
    // Opens the screen of reasons, whose `onConfirm` does the cancel. The test calls it straight
    // from the screen's params, as a confirmed reason would.
    moveToRejectReason({ ...request, attachmentList: [41] });
    type Reasons = { onConfirm(): Promise<{ code?: number }> } | undefined;
    const reasons = openScreens().at(-1)?.params as Reasons;
    let answer: { code?: number } | undefined;
    await act(async () => {
      answer = await reasons?.onConfirm();
    });
    // With 500 the consultation is still stored, no photo is put back and nothing is tracked, so
    // the member goes on waiting.
    expect([answer?.code, stored() === null]).toEqual([code, code === 200]);
    // The question stands in its form again, with its photo.
    expect(keptQuestion(store.getState())?.attachments?.length).toBe(code === 200 ? 1 : undefined);
    expect(tracked('Consultation Cancellation Confirmed')).toMatchObject(
      code === 200 ? [{ 'consultation-id': 5, 'follow-up': 'false', 'member-id': 7, medium: 'Chat' }] : [],
    );
  });
});

test('a status that the app does not know is no end', async () => {
  await begin();
  // Here the server still names 5 as current, unlike in the tests of the end. An unknown status is
  // then taken as a wait that goes on.
  await become({ ...one, status: 'on_hold' as ConsultationStatus });
  expect([stored()?.id, screens()]).toEqual([5, [WAITING_ROOM]]);
});
