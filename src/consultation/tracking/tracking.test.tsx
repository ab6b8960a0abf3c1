import { act } from '@testing-library/react-native';
import { AppState, type AppStateStatus, Keyboard } from 'react-native';
import { QVBridge } from '#/bridge/QVBridge';
import { asksToEnd } from '#/consultation/calls/callQuestions';
import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { moveToRejectReason } from '#/consultation/flow/moveToRejectReason';
import { Next } from '#/consultation/shared/Next';
import { openScreens as inFront, openConsultation } from '#/consultation/shared/running';
import { events } from '#/core/events';
import { goBack, navigate } from '#/core/navigation';
import type { ConsultationStatus } from '#/core/records/consultations';
import { begunHere, leaveHere } from '#/core/session/begunHere';
import { learnServerTime } from '#/core/session/serverClock';
import { logoutFunction } from '#/core/session/tokens';
import {
  clearConsultation,
  keepDraft,
  keepQuestion,
  keptQuestion,
  postConsultation,
} from '#/core/store/actions';
import { momentOf } from '#/core/utils/moments';
import { device } from '#/platform/device';
import { storage } from '#/platform/storage/fastStore';
import { say } from '#/platform/views/screenReader';
import { leavesAnswers, noteAnswers } from '#/questionnaires/shared/answersGiven';
import { openScreens, pass, signIn, store, tracked } from '#/testing/app';
import { type Answer, after, network, offline, status } from '#/testing/network';
import { realtime } from '#/testing/realtime';
import { alertText, press, show } from '#/testing/screen';
import { askFirst } from '#/ui/overlays/askFirst';
import { lock } from '#/ui/overlays/lock';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { cancelWait, closeConsultation } from './closeConsultation';
import { look } from './look';
import { howToShow, placeOf } from './showing';
import { useFollowing } from './useFollowing';
import { useShowing } from './useShowing';

jest.mock('#/platform/media/callAudio', () => ({ playLoop: () => () => {}, routeCallAudio() {} }));

const CURRENT = 'GET consultations/current';
const OWN = 'GET consultations/5';
const CANCEL = 'PUT consultations/5/cancel';
const WAITING_ROOM = 'QVWaitingRoomVariantB';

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
const booked = { consultation_id: 4, status: 'scheduled', scheduled_to: momentOf(Date.now() + 3_600_000) };

const slowCancel = after(3000, { consultation_id: 5 });
const lastWords = { message: 'Go to the emergency room', sent_time: '2026-03-05 08:00:00', member_id: 77 };
const slowWords = after(2000, [lastWords]);

const screens = () => openScreens().map(({ name }) => name);
const stored = () => store.getState().consultation;

function Following() {
  useFollowing();
  useShowing();
  return null;
}

let comeBack: (state: AppStateStatus) => void;

async function begin(fields: object | null = {}) {
  await signIn();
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
  network.answer(CURRENT, answer);
  for (let time = 0; time < times; time += 1) realtime.publish('private-5', 'call-status', {});
  await pass();
}

beforeEach(() => {
  begunHere.add(4);
  begunHere.add(5);
  network.answer(CURRENT, waiting);
  network.answer(OWN, { ...waiting, status: 'closed' });
  jest.replaceProperty(device, 'os', 'ios');
  Object.assign(QVBridge, {
    startIOSWidget: jest.fn(),
    stopWidget: jest.fn(),
    startWaitingRoomService: undefined,
  });
});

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
  expect(howToShow({ stage, by, place, isNew: true, isBegunHere: true, isBooked: false })).toBe(expected);
});

test.each([
  ['in the open app', chat],
  ['on the phone, while the app slept', status(404)],
])('whose answers a doctor has read %s is not asked at the next question', async (_, answer) => {
  network.answer(OWN, { ...call, status: 'closed', doctorConference: { duration: 300 } });
  await begin();
  noteAnswers({ phr_id: 3 }, { weight: 60 });
  await become(answer);
  leavesAnswers(4);
  await pass();
  expect(alertText()).toBeFalsy();
});

test.each([
  ['begun', 'call', 'free', false, 'offer'],
  ['begun', 'call', 'free', true, 'open'],
  ['begun', 'chat', 'free', false, 'offer'],
  ['begun', 'chat', 'free', true, 'open'],
  ['begun', 'chat', 'elsewhere', true, 'offer'],
  ['waiting', 'chat', 'free', false, 'offer'],
  // Who has gone there by themselves waits for him.
  ['begun', 'chat', 'wait', false, 'open'],
] as const)(
  'on another phone of the account, %s by %s at "%s" (booked: %s): %s',
  (stage, by, place, isBooked, expected) => {
    expect(howToShow({ stage, by, place, isNew: true, isBegunHere: false, isBooked })).toBe(expected);
  },
);

test.each([
  ['wait', [{ name: WAITING_ROOM }]],
  ['wait', [{ name: WAITING_ROOM }, { name: 'QVVideoPlayer' }]],
  ['elsewhere', [{ name: WAITING_ROOM }, { name: 'QVDrugsAddEdit' }]],
  ['elsewhere', [{ name: 'QVNewChat', params: { id: 4 } }]],
  ['room', [{ name: 'QVNewChat', params: { id: 5 } }, { name: 'QVDrugsAddEdit' }]],
  ['free', [{ name: 'QVConsultationPreview', params: { id: 5 } }]],
  ['free', []],
] as const)('consultation 5 finds the member at "%s" of %j', (place, screens) => {
  expect(placeOf(5, [{ name: 'HomePage' }, ...screens] as never)).toBe(place);
});

test('a wait that was minimised is left so while it only goes on', () => {
  expect(
    howToShow({
      stage: 'accepted',
      by: 'chat',
      place: 'free',
      isNew: false,
      isBegunHere: true,
      isBooked: false,
    }),
  ).toBe('offer');
});

test('an appointment is given up for another doctor once he is there, and not before', async () => {
  network.answer('PUT consultations/4/cancel', { consultation_id: 4 });
  await begin({ replaces: { consultation_id: 4 } });
  await become(accepted);
  expect([stored()?.doctor?.name, network.sent('PUT consultations/4/cancel')]).toEqual([location.name, []]);
  await become(chat, 2);
  expect(network.sent('PUT consultations/4/cancel')).toHaveLength(1);
});

test('a cancel that was still owed when the app was closed goes out before the doctor calls', async () => {
  await begin(null);
  network.answer('PUT consultations/4/cancel', { consultation_id: 4 });
  storage.set('givenUp_4', true);
  network.answer(CURRENT, booked);
  await act(() => look());
  expect(network.sent('PUT consultations/4/cancel')).toHaveLength(1);
});

test('who signs in again while the doctor is awaited is back in the waiting room', async () => {
  await begin();
  await become(waiting);
  act(() => logoutFunction());
  navigate('HomePage' as never);
  expect([screens(), stored()]).toEqual([[], null]);
  await act(() => signIn());
  await act(() => look());
  expect(screens()).toEqual([WAITING_ROOM]);
});

test('one channel, one poll and one widget follow a wait, and a logout ends them', async () => {
  await begin();
  await act(() => Next(request));
  const reads = network.sent(CURRENT).length;
  await pass(30_000);
  expect([realtime.channels(), network.sent(CURRENT).length - reads]).toEqual([['private-5'], 2]);
  expect(jest.mocked(QVBridge.startIOSWidget)?.mock.calls).toEqual([
    [{ consultationId: '5', userName: 'Amal', medium: 'Chat with a doctor', mediumIcon: 'ic_chat' }],
  ]);
  act(() => void store.dispatch(clearConsultation()));
  expect([realtime.channels(), jest.mocked(QVBridge.stopWidget)?.mock.calls.length]).toEqual([[], 1]);
});

test('an Android build with a service of its own starts that once, in place of the channel', async () => {
  jest.replaceProperty(device, 'os', 'android');
  const service = jest.fn();
  QVBridge.startWaitingRoomService = service;
  await begin();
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
  await become(waiting);
  expect([stored()?.doctor, screens()]).toEqual([undefined, [WAITING_ROOM]]);
});

test('symptoms that were ticked while the doctor was awaited reach him once, wherever the member is', async () => {
  const SEND = 'POST consultations/set-predicted-tags';
  network.answer(SEND, {});
  await begin();
  for (const id of [4, 5])
    store.dispatch(keepDraft({ key: `symptoms/${id}`, content: { icd_10_ids: [id] }, writtenAt: 1 }));
  navigate('HomePage' as never);
  expect(network.sent(SEND)).toEqual([]);
  await become(accepted);
  await become(chat);
  expect(network.sent(SEND)).toEqual([{ consultation_id: 5, icd_10_ids: [5] }]);
});

test('symptoms that are ticked when the app is left are there for a doctor who phones, and can still be changed', async () => {
  const SEND = 'POST consultations/set-predicted-tags';
  network.answer(SEND, {});
  await begin();
  const draft = { key: 'symptoms/5', content: { icd_10_ids: [2] }, writtenAt: 1 };
  store.dispatch(keepDraft(draft));
  await act(async () => comeBack('background'));
  expect([network.sent(SEND), store.getState().drafts]).toMatchObject([
    [{ consultation_id: 5, icd_10_ids: [2] }],
    { 'symptoms/5': { content: draft.content } },
  ]);
});

test.each<[string, () => unknown]>([
  ['the app comes back to the front', () => comeBack('active')],
  ['a lost line is back', () => events.emit('lineIsBack')],
  ['the channel is connected again', () => realtime.report('connected')],
  ['nothing was heard for a while', () => pass(15_000)],
])('is read again when %s', async (_, happen) => {
  await begin();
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
  'a follow-up is found by a phone %i hours off, when its doctor calls %i minutes after its hour',
  async (hours, minutes) => {
    const now = Date.now();
    jest.setSystemTime(now + hours * 3_600_000);
    learnServerTime(now);
    network.answer(CURRENT, booked);
    await begin(null);
    await act(() => look());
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
  await act(() => look());
  network.answer(CURRENT, waiting);
  await act(() => look());
  expect([stored()?.id, network.sent(BOOKED)]).toEqual([5, []]);

  await pass(3_615_000);
  expect([screens().at(-1), stored()?.id]).toEqual(['QVVoIPPage', 4]);
  network.answer(BOOKED, { consultation_id: 4, status: 'closed' });
  await pass(15_000);
  expect(stored()?.id).toBe(5);
});

const idsOnScreen = () => openScreens().map(({ params }) => (params as { id: number }).id);

/** How the booked one stands at its hour, and meanwhile the other one. */
async function bookBeside(atItsHour: object, other: object): Promise<void> {
  network.answer(CURRENT, booked);
  network.answer('GET consultations/4', atItsHour);
  await begin(null);
  await act(() => look());
  network.answer(CURRENT, other);
  network.answer(OWN, other);
}

describe('a booked call that begins', () => {
  const bookedCall = { ...call, consultation_id: 4, scheduled_to: booked.scheduled_to };

  test('opens, though another doctor is in the chat', async () => {
    await bookBeside(bookedCall, chat);
    await act(() => look());
    await pass();
    expect(screens().at(-1)).toBe('QVNewChat');
    await pass(3_615_000);
    expect(screens().at(-1)).toBe('QVVoIPPage');
  });

  test('is only offered where its patient has left it to another phone', async () => {
    leaveHere(4);
    network.answer(CURRENT, bookedCall);
    network.answer('GET consultations/4', bookedCall);
    await begin(null);
    await act(() => look());
    expect([screens(), stored()?.id]).toEqual([[], 4]);
  });

  test('is offered to who talks to another doctor, and ends no call by itself', async () => {
    await bookBeside(bookedCall, call);
    await act(() => look());
    await pass(3_615_000);
    for (const _ of [1, 2, 3]) {
      expect([idsOnScreen(), stored()?.id]).toEqual([[5], 4]);
      await pass(15_000);
    }
  });

  test('hides no doctor who comes to a question that waited, though the server names the call', async () => {
    await bookBeside(bookedCall, waiting);
    await act(() => look());
    await pass(3_615_000);
    expect([idsOnScreen(), stored()?.id]).toEqual([[5, 4], 4]);
    network.answer(CURRENT, bookedCall);
    await pass(15_000);
    network.answer(OWN, chat);
    for (const _ of [1, 2, 3]) {
      await pass(15_000);
      expect([idsOnScreen(), stored()?.id]).toEqual([[5, 4], 5]);
    }
  });
});

describe('a booked chat that begins', () => {
  const { scheduled_to } = booked;
  const bookedInfo = { ...chat.info, chat: { groupId: 'second' } };
  const bookedChat = { ...chat, consultation_id: 4, scheduled_to, info: bookedInfo };

  test.each([
    ['the other', chat],
    ['the booked one', bookedChat],
  ])(
    'beside another is offered there until the member goes to it, and then the other is, though the server names %s',
    async (_, named) => {
      await bookBeside(bookedChat, chat);
      await act(() => look());
      await pass();
      await pass(3_600_000);
      network.answer(CURRENT, named);
      await pass(15_000);
      for (const _ of [1, 2, 3]) {
        expect([screens(), stored()?.id]).toEqual([['QVNewChat'], 4]);
        await pass(15_000);
      }
      act(() => openConsultation(stored() ?? {}));
      for (const _ of [1, 2, 3]) {
        await pass(15_000);
        expect([idsOnScreen(), stored()?.id]).toEqual([[4], 5]);
      }
    },
  );

  test('leads nobody back who has left it, and hides no other, though two looks overlap', async () => {
    await bookBeside(bookedChat, chat);
    await act(() => look());
    await pass(3_615_000);
    act(() => openConsultation(stored() ?? {}));
    network.answer(CURRENT, bookedChat, after(2000, bookedChat), bookedChat);
    await act(async () => void [look(), look()]);
    await pass(3000);
    expect([idsOnScreen(), stored()?.id]).toEqual([[4], 5]);
    act(goBack);
    await pass(45_000);
    expect([idsOnScreen(), stored()?.id]).toEqual([[], 5]);
    act(() => openConsultation(stored() ?? {}));
    await pass(15_000);
    expect([idsOnScreen(), stored()?.id]).toEqual([[5], 4]);
  });

  test('is shown to who has left the chat of another', async () => {
    await bookBeside(bookedChat, chat);
    await act(() => look());
    await pass();
    act(goBack);
    await pass(3_615_000);
    expect(idsOnScreen()).toEqual([4]);
  });

  test('here is followed, though somebody else of the account talks to a doctor', async () => {
    storage.delete('consultationsBegun');
    begunHere.add(4);
    await bookBeside(bookedChat, chat);
    await act(() => look());
    expect([screens(), stored()?.id]).toEqual([[], 5]);
    await pass(3_645_000);
    expect([screens(), stored()?.id]).toEqual([['QVNewChat'], 4]);
  });

  test('on another phone of the account leads nobody away who waits for a doctor of their own', async () => {
    storage.delete('consultationsBegun');
    begunHere.add(5);
    await bookBeside(bookedChat, waiting);
    await act(() => Next(request));
    await pass(3_615_000);
    expect([screens(), stored()?.id]).toEqual([[WAITING_ROOM], 5]);
    network.answer(CURRENT, bookedChat);
    network.answer(OWN, chat);
    await pass(45_000);
    expect([screens(), stored()?.id]).toEqual([[WAITING_ROOM, 'QVNewChat'], 5]);
  });
});

test('a follow-up that was missed, or given up elsewhere, is told to the screens and asked about', async () => {
  const onChange = jest.fn();
  const onEnd = jest.fn();
  const stops = [events.on('changed', onChange), events.on('consultationClosed', onEnd)];
  network.answer(CURRENT, booked, booked, status(404));
  await begin(null);
  for (const times of [0, 0, 1]) {
    await act(() => look());
    await pass();
    expect(onChange).toHaveBeenCalledTimes(times);
    expect(onEnd.mock.calls).toEqual(times ? [[4]] : []);
  }
  for (const stop of stops) stop();
});

describe('what has begun', () => {
  test.each([
    [chat, 'QVNewChat'],
    [call, 'QVVoIPPage'],
  ])('opens once, as soon as the server has its room (%#)', async (record, screen) => {
    await begin({ medium: record.medium });
    await become({ ...record, info: {} }, 2);
    await pass(6000);
    expect(screens()).toEqual([WAITING_ROOM]);
    await become(record, 2);
    await pass(60_000);
    expect([screens(), tracked('Consultation Started').length]).toEqual([[WAITING_ROOM, screen], 1]);
  });

  test.each([
    [chat, ['QVDrugsAddEdit']],
    [call, ['QVDrugsAddEdit', 'QVVoIPPage']],
  ])('closes no form (%#)', async (record, expected) => {
    await begin();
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
    act(cover);
    await become(chat);
    expect(alertText()).toMatch(/Your doctor is in the chat\s+Amal/);
    await press('Back to the consultation');
    expect(screens()).toEqual(['QVDrugsAddEdit', 'QVNewChat']);
  });

  test('is told under a sheet to whoever looks at another app for a moment, until the doctor has gone', async () => {
    await begin();
    navigate('HomePage' as never);
    navigate('QVDrugsAddEdit', {} as never);
    act(() => QVActionSheet.show({ title: 'Every day' }));
    act(() => lock.set('left'));
    await become(chat);
    act(() => lock.set('open'));
    expect(alertText()).toMatch(/Your doctor is in the chat/);
    await become(status(404));
    expect(alertText() ?? '').not.toMatch(/Your doctor is in the chat/);
  });

  test('leaves a question that has only just opened', async () => {
    await begin();
    navigate('HomePage' as never);
    navigate('QVDrugsAddEdit', {} as never);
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
    act(() => openConsultation(stored() ?? {}));
    expect(screens()).toEqual(['QVDrugsAddEdit', 'QVNewChat']);
  });

  test('by phone stays in the waiting room, with its doctor', async () => {
    await begin({ medium: 'GSM' });
    await become({ ...call, service_provider: 'twilio', info: {} });
    expect([screens(), stored()?.doctor?.name, realtime.channels()]).toEqual([
      [WAITING_ROOM],
      'Dr Rana',
      ['private-5'],
    ]);
  });

  test('is not taken back by an answer that was asked for before', async () => {
    await begin();
    network.answer(CURRENT, after(3000, waiting), chat);
    act(() => void look());
    act(() => void look());
    await pass(3000);
    expect([screens(), stored()?.status]).toEqual([[WAITING_ROOM, 'QVNewChat'], 'in_progress']);
  });
});

describe('the end', () => {
  test('of a call takes along what was asked and said of it', async () => {
    await begin();
    await become(call);
    act(() => {
      asksToEnd(false);
      QVAlert.show({
        title:
          'The network is unstable, a doctor will call you on your phone number to complete the consultation',
      });
    });
    await become(status(404));
    expect(alertText() ?? '').not.toMatch(/end the call|will call you/);
  });

  test.each<[string, Answer, string]>([
    ['none is current', status(404), 'closed'],
    ['a booked one is', booked, 'closed'],
    ['none is current, and the app does not know the word for its end', status(404), 'expired'],
  ])('leaves nothing behind when %s', async (_, answer, end) => {
    network.answer(OWN, { ...waiting, status: end });
    await begin();
    await become(answer, 2);
    await pass(60_000);
    expect([stored(), screens(), realtime.channels()]).toEqual([null, [], []]);
  });

  test('closes nothing else, and spares the question begun meanwhile', async () => {
    await begin();
    navigate('QVDrugsAddEdit', {} as never);
    network.answer(CURRENT, after(3000, status(404)));
    act(() => void look());
    act(closeConsultation);
    act(() => void store.dispatch(postConsultation({ medium: 'GSM' })));
    await pass(3000);
    expect([stored(), screens()]).toEqual([{ medium: 'GSM' }, ['QVDrugsAddEdit']]);
  });

  test('is not believed while the server says nothing of it', async () => {
    await begin();
    network.answer(OWN, offline, { ...waiting, status: 'closed' });
    await become(status(404));
    expect(stored()?.id).toBe(5);
    await pass(5000);
    expect(stored()).toBeNull();
  });

  test.each([
    ['nobody had come', { location: null }],
    ['the doctor had given it up', { location, doctorConference: { status: 'cancelled', duration: 0 } }],
  ])('without a doctor is told, and the question can be asked again: %s', async (_, fields) => {
    network.answer(OWN, { ...waiting, status: 'closed', ...fields });
    await begin();
    await become(status(404));
    expect(alertText()).toMatch(/ended before a doctor came/);
    await press('New Consultation');
    expect(openScreens().at(-1)).toMatchObject({ name: 'QVConsultationForm', params: { medium: 'Chat' } });
    expect(keptQuestion(store.getState())?.preQuestionBody).toBe(request.questionBody);
    expect(stored()?.id).toBeUndefined();
  });

  test('without a doctor does not cost the question that was written meanwhile', async () => {
    network.answer(OWN, { ...waiting, status: 'closed' });
    network.answer('GET consultations/follow-up-consultations', []);
    await begin();
    store.dispatch(keepQuestion({ preQuestionBody: 'My son coughs' }));
    await become(status(404));
    await press('New Consultation');
    expect(alertText()).toMatch(/I have a headache.*My son coughs/s);
    await press('No, the earlier question');
    expect(openScreens().at(-1)?.name).toBe('QVConsultationForm');
    expect(keptQuestion(store.getState())?.preQuestionBody).toBe('My son coughs');
  });

  test('in vain, since nobody answered the doctor, leaves the question and its photo for the next try', async () => {
    const doctorConference = { status: 'failed', close_status: 'memberUnreachable' };
    const rash = { attachment_file_id: 41, fileUrl: 'rash.jpg' };
    const missed = { ...waiting, status: 'closed', location, doctorConference, attachments: [rash] };
    network.answer(OWN, missed);
    network.answer('GET consultations/last', missed);
    network.answer('GET consultations/5/chat-history', []);
    await begin();
    await become(status(404));
    expect([alertText(), screens()]).toEqual([undefined, []]);
    expect(keptQuestion(store.getState())).toMatchObject({
      preQuestionBody: request.questionBody,
      attachments: [rash],
    });
    checkPopUp(5);
    await pass();
    expect(openScreens().at(-1)?.params).toMatchObject({
      headerLabel: 'The doctor waited for you in the chat',
      details: 'Your question is kept, and you can ask again.',
    });
  });

  test.each<[string, Answer]>([
    ['what the doctor has written', [lastWords]],
    ['the chat, though nobody can say yet whether he has written anything,', offline],
  ])('in vain shows %s once to whoever was not there', async (_, words) => {
    const doctorConference = { status: 'failed', close_status: 'memberUnreachable' };
    const missed = { ...waiting, status: 'closed', location, doctorConference };
    network.answer(OWN, missed);
    network.answer('GET consultations/last', missed);
    network.answer('GET consultations/5/chat-history', words);
    await begin();
    network.answer(CURRENT, offline);
    checkPopUp();
    await pass(1000);
    expect(screens()).toEqual([WAITING_ROOM]);
    await become(status(404));
    expect(screens()).toEqual(['QVNewChat']);
  });

  test.each([
    ['The conversation has ended', { duration: 300 }],
    ['The doctor waited for you in the chat', { status: 'failed', close_status: 'memberUnreachable' }],
  ])(
    'is told at the medicines that the doctor has asked for, and his words are shown afterwards: %s',
    async (told, doctorConference) => {
      const announced = jest.mocked(say);
      const heard = (count: number) => announced.mock.calls.slice(-count).map(([text]) => text);
      const goTo = (...names: string[]) =>
        act(() => {
          navigate('HomePage' as never);
          for (const name of names) navigate(name as never);
          inFront.set(names.map((name) => ({ name })) as never);
        });
      await begin();
      const endChatTime = 6 * 60;
      await become({ ...chat, info: { ...info, chat: { groupId: 'room', endChatTime } } });
      goTo('QVPhrDrugs');
      await pass(5.5 * 60_000);
      expect(heard(2)).toEqual([
        expect.stringMatching(/less than five minutes\W+Dr Rana, Amal/),
        expect.stringMatching(/less than a minute\W+Dr Rana/),
      ]);

      network.answer(OWN, { ...begun, status: 'closed', doctorConference });
      network.answer('GET consultations/5/chat-history', [lastWords]);
      await become(status(404));
      await pass(250);
      expect([heard(1)[0], screens()]).toEqual([expect.stringContaining(told), ['QVPhrDrugs']]);
      goTo();
      await pass();
      expect(screens()).toEqual(['QVNewChat']);
    },
  );

  test('in vain, without a line, shows his words before it asks for anything', async () => {
    const doctorConference = { status: 'failed', close_status: 'memberUnreachable' };
    network.answer('GET consultations/5/chat-history', slowWords);
    await begin();
    network.answer(OWN, { ...waiting, status: 'closed', location, doctorConference });
    await become(offline);
    await become(status(404));
    await pass(1000);
    expect([alertText(), screens()]).toEqual([undefined, []]);
    await pass(1000);
    expect([alertText(), screens()]).toEqual([undefined, ['QVNewChat']]);
  });

  test.each([
    ['The consultation has ended', {}],
    ['The doctor waited for you in the chat', { status: 'failed', close_status: 'memberUnreachable' }],
  ])('is only said on a phone that has not begun it: %s', async (said, doctorConference) => {
    storage.delete('consultationsBegun');
    await begin();
    network.answer(OWN, { ...begun, status: 'closed', doctorConference });
    await become(status(404));
    await pass(250);
    expect([stored(), alertText(), screens()]).toEqual([null, undefined, []]);
    expect(jest.mocked(say).mock.lastCall?.[0]).toBe(said);
  });

  test('without a doctor is told only after a question that is open', async () => {
    await begin();
    act(() => askFirst({ title: 'Delete Panadol?' }, () => {}));
    await become(status(404));
    expect(alertText()).toMatch(/Panadol/);
    await press('No');
    await pass(2000);
    expect(alertText()).toMatch(/ended before a doctor came/);
  });

  test.each([
    ['a doctor whom the app missed, and whose words are shown', location, false, ['QVNewChat']],
    ['a cancel of the member’s own', null, true, []],
  ])('by %s is no vain wait', async (_, doctor, isCancelled, shown) => {
    network.answer(CANCEL, slowCancel);
    network.answer(OWN, { ...waiting, status: 'closed', location: doctor });
    await begin();
    if (isCancelled) cancelWait(5);
    await become(status(404));
    await pass(3000);
    expect([stored(), alertText(), screens()]).toEqual([null, undefined, shown]);
  });

  test('by the member’s cancel, whose answer was lost with the line, is not put down to another phone', async () => {
    const doctorConference = { status: 'cancelled', close_status: 'memberCancelled' };
    network.answer(CANCEL, offline);
    network.answer(OWN, offline);
    await begin();
    await act(() => cancelWait(5));
    expect(stored()?.id).toBe(5);
    network.answer(OWN, { ...waiting, status: 'closed', doctorConference });
    await become(status(404));
    expect([stored(), alertText()]).toEqual([null, undefined]);
  });

  test('by the member’s cancel keeps the question, unless another was written meanwhile', async () => {
    await begin();
    const isPromised = () => {
      moveToRejectReason(request);
      return JSON.stringify(openScreens().at(-1)?.params).includes('Your question is kept');
    };
    expect(isPromised()).toBe(true);
    store.dispatch(keepQuestion({ preQuestionBody: 'My son coughs' }));
    expect(isPromised()).toBe(false);
  });

  test.each([200, 500])('by the member’s cancel, answered with %i', async (code) => {
    network.answer(CANCEL, status(code, { consultation_id: 5 }));
    network.answer(OWN, { status: 'open' });
    network.answer('DELETE consultations/5', status(204));
    await begin();
    moveToRejectReason(request);
    type Reasons = { onConfirm(): Promise<{ code?: number }> } | undefined;
    const reasons = openScreens().at(-1)?.params as Reasons;
    let answer: { code?: number } | undefined;
    await act(async () => {
      answer = await reasons?.onConfirm();
    });
    expect([answer?.code, stored() === null]).toEqual([code, code === 200]);
    // Its words are in the form, and go from the list that the family reads.
    expect(network.sent('DELETE consultations/5')).toHaveLength(code === 200 ? 1 : 0);
    expect(tracked('Consultation Cancellation Confirmed')).toMatchObject(
      code === 200 ? [{ 'consultation-id': 5, 'follow-up': 'false', 'member-id': 7, medium: 'Chat' }] : [],
    );
  });
});

test('a status that the app does not know is no end', async () => {
  await begin();
  await become({ ...one, status: 'on_hold' as ConsultationStatus });
  expect([stored()?.id, screens()]).toEqual([5, [WAITING_ROOM]]);
});
