import { act, screen } from '@testing-library/react-native';
import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { look } from '#/consultation/tracking/look';
import { events } from '#/core/events';
import { goBack, pushScreen } from '#/core/navigation';
import { begunHere, isOwnHere, joinHere } from '#/core/session/begunHere';
import { keptQuestion } from '#/core/store/actions';
import { playLoop } from '#/platform/media/callAudio';
import type { CallEvent, CallSessionProps } from '#/platform/media/callSessionProps';
import { checkMicPermission } from '#/platform/media/microphone';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { say } from '#/platform/views/screenReader';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { sheetState } from '#/ui/overlays/QVActionSheet';
import { QVVoIPPage } from './QVVoIPPage';

jest.mock('#/platform/media/callSession', () => ({ CallSession: 'CallSession' }));
jest.mock('#/platform/media/callAudio');
jest.mock('#/platform/media/microphone', () => ({ canOpenSettings: true, checkMicPermission: jest.fn() }));

const voip = { apiKey: 'key', callId: 'room', token: 'secret' };
const pusherConnection = { channel_name: 'private-5', auth_key: 'k', cluster: 'eu' };
const running = {
  consultation_id: 5,
  status: 'in_progress',
  medium: 'GSM',
  service_provider: 'opentok',
  pusherConnection,
};
const current = { ...running, info: { voip } };
const CURRENT = 'GET consultations/current';
const CANCEL = 'PUT consultations/5/cancel';

let playing = 0;
const session = () =>
  screen.UNSAFE_queryByType('CallSession' as never)?.props as CallSessionProps | undefined;
const ring = (payload: object = {}) => showScreen(QVVoIPPage, { info: { consultationId: '5', ...payload } });

async function happen(event: () => void): Promise<void> {
  act(event);
  await pass();
}
const hear = (event: CallEvent) => happen(() => session()?.onEvent(event));
/** The servers change the record, and the app hears of it. */
async function become(fields: object): Promise<void> {
  const isOver = 'status' in fields && fields.status === 'closed';
  network.answer(CURRENT, isOver ? status(404) : { ...current, ...fields });
  network.answer('GET consultations/5', { ...running, ...fields });
  await act(() => look());
  await pass();
}

/** On the phone's own call screen. */
const acceptOutside = (consultationId: number) =>
  keyValue.set('voipCallAccepted', JSON.stringify({ consultationId, startTime: Date.now() }));

async function talk(): Promise<void> {
  await ring();
  await press('call_accept');
  await hear('sessionConnected');
  await hear('streamCreated');
  await hear('subscriberConnected');
}

beforeEach(async () => {
  playing = 0;
  jest.mocked(playLoop).mockImplementation(() => {
    playing += 1;
    return () => {
      playing -= 1;
    };
  });
  jest.mocked(checkMicPermission).mockResolvedValue('granted');
  begunHere.add(5);
  storage.delete('consultationsJoined');
  await signIn();
  network.answer('GET consultations/{id}', running);
  network.answer(CURRENT, current);
  network.answer('GET consultations/last', status(404));
  network.answer('GET members/current-info', status(500));
  network.answer(CANCEL, { consultation_id: 5 });
});

test("joins with the server's credentials, and sends nothing until the doctor is heard", async () => {
  startWith({ consultation: { id: 6, voip: { apiKey: 'other', callId: 'other', token: 'other' } } });
  network.answer(CURRENT, after(1000, current));
  await ring({ apiKey: 'evil', callId: 'evil', token: 'evil', serviceProvider: 'evil' });
  expect([session(), playing]).toEqual([undefined, 1]);
  await pressBack();
  await press('call_accept');
  expect(session()).toBeUndefined();
  await pass(1000);
  expect(session()).toMatchObject({
    apiKey: 'key',
    sessionId: 'room',
    token: 'secret',
    sending: { publishAudio: false },
  });

  await hear('subscriberConnected');
  await pass(60_000);
  await hear('subscriberConnected');
  await pass(1000);
  expect([session()?.sending?.publishAudio, playing]).toEqual([true, 0]);
  expect(screen.getByTestId('call_timer')).toHaveTextContent('01:01');
  expect(screen.queryByText('Incoming Call')).toBeNull();
});

test('under another screen nobody is heard, and the back key leaves a call that is over', async () => {
  await talk();
  const isHeard = () => session()?.sending?.publishAudio;
  expect(isHeard()).toBe(true);
  await happen(() => pushScreen('HomePage'));
  expect(isHeard()).toBe(false);
  await happen(goBack);
  expect(isHeard()).toBe(true);
  await pressBack();
  expect(openScreens()).toHaveLength(1);
  await become({ status: 'closed' });
  await pressBack();
  expect(openScreens()).toEqual([]);
});

test('an answered call that never connects says what may help, and is not called missed', async () => {
  await ring(voip);
  await press('call_accept');
  await pass(14_000);
  expect(screen.queryByText(/can't connect yet/)).toBeNull();
  await pass(1000);
  expect(screen.getByText(/can't connect yet/)).toBeOnTheScreen();
  // It was answered late: the doctor has stepped out, comes back, and can't be heard.
  const told: boolean[] = [];
  for (const event of ['sessionConnected', 'streamCreated', 'streamDestroyed'] as const) {
    await hear(event);
    expect(screen.getByText('Calling doctor... please wait')).toBeOnTheScreen();
    await pass(15_000);
    told.push(screen.queryByText(/the doctor is not there/) !== null);
  }
  expect(told).toEqual([true, false, true]);
  network.answer(CURRENT, status(404));
  network.answer('GET consultations/{id}', {
    ...running,
    status: 'closed',
    doctorConference: { close_status: 'memberUnreachable' },
  });
  await hear('signal');
  expect(screen.getByText('The call ended before it could reach the doctor')).toBeOnTheScreen();
});

test.each([
  ['another call runs', { ...current, consultation_id: 6 }, status(404)],
  ['nothing runs', status(404), status(404)],
  [
    'it is a chat',
    { ...current, medium: 'Chat' },
    { ...running, medium: 'Chat', service_provider: 'rocket' },
  ],
  [
    'it is an appointment',
    { consultation_id: 5, status: 'scheduled' },
    { consultation_id: 5, status: 'scheduled' },
  ],
])('a link that says "accepted" joins and cancels nothing when %s', async (_, now, record) => {
  network.answer('GET consultations/{id}', record);
  network.answer(CURRENT, now);
  await acceptOutside(5);
  await ring(voip);
  expect([session(), playing, alertText()]).toEqual([undefined, 0, undefined]);

  await press('call_end');
  expect([openScreens(), network.sent(CANCEL)]).toEqual([[], []]);
});

test('a booked doctor is answered, and heard to hang up, though the servers name a question that waits', async () => {
  const waiting = { consultation_id: 6, status: 'waiting_free_doctor', medium: 'Chat', pusherConnection };
  network.answer(CURRENT, waiting);
  network.answer('GET consultations/6', waiting);
  network.answer('GET consultations/5', current);
  startWith({ consultation: { id: 6, status: 'waiting_free_doctor' } });
  await talk();
  expect(session()?.token).toBe('secret');
  network.answer('GET consultations/5', offline, { ...running, status: 'closed' });
  await hear('signal');
  expect(screen.queryByText('Call ended')).toBeNull();
  await hear('signal');
  expect(screen.getByText('Call ended')).toBeOnTheScreen();
});

test('a call that the flow has brought outlasts a refused read', async () => {
  startWith({ consultation: { id: 5, voip } });
  network.answer(CURRENT, status(429));
  await talk();
  expect(session()).toMatchObject({ token: 'secret', sending: { publishAudio: true } });
});

test("an answer on the phone's call screen counts for its own call only", async () => {
  await acceptOutside(4);
  await ring();
  expect(session()).toBeUndefined();
  await acceptOutside(5);
  await happen(() => events.emit('voipCallAccepted'));
  expect(session()).toBeDefined();
});

test.each([
  ['goes back into its call by itself', 1, true],
  ['rings, since another may have taken it', 3, false],
])('a phone that was off %s after %d minutes', async (_, minutes, isBack) => {
  await talk();
  await pass(600_000);
  screen.unmount();
  jest.setSystemTime(Date.now() + minutes * 60_000);
  await ring();
  expect([session() !== undefined, screen.queryByTestId('call_accept') !== null]).toEqual([isBack, !isBack]);
});

test('waits for the token through a failed request', async () => {
  network.answer(CURRENT, running, offline, current);
  await ring();
  await press('call_accept');
  expect(session()).toBeUndefined();
  await pass(3000);
  await act(() => look());
  await pass();
  expect(session()?.token).toBe('secret');
});

test("keeps the flow's token when the server's record has none", async () => {
  startWith({ consultation: { id: 5, voip } });
  network.answer(CURRENT, { ...running, info: { voip: { token: '' } } });
  await showScreen(QVVoIPPage, { id: 5 });
  await press('call_accept');
  expect(session()?.token).toBe('secret');
});

test('who has refused the microphone is told what follows, and can allow it during the call', async () => {
  jest.mocked(checkMicPermission).mockResolvedValue('blocked');
  await talk();
  expect(alertText()).toMatch("The doctor can't hear you");
  expect(session()).toMatchObject({ token: 'secret', sending: undefined });
  await press('alert_action_1');
  expect(screen.queryByTestId('call_mute')).toBeNull();

  jest.mocked(checkMicPermission).mockResolvedValue('granted');
  await press('call_microphone');
  expect(screen.queryByText("The doctor can't hear you")).toBeNull();
  expect(screen.getByTestId('call_mute')).toBeTruthy();
});

test('whoever has muted the call by a slip reads that nobody hears them', async () => {
  await talk();
  expect(screen.queryByText("The doctor can't hear you")).toBeNull();
  await press('call_mute');
  expect(screen.getByText("The doctor can't hear you")).toBeTruthy();
  await press('call_mute');
  expect(screen.queryByText("The doctor can't hear you")).toBeNull();
});

test.each([
  ['another phone than it was asked for on', false],
  ['the phone that has asked', true],
])(
  'on %s "accept" connects too, and who has come into the call of another can leave',
  async (_, isBegunHere) => {
    if (!isBegunHere) storage.delete('consultationsBegun');
    await talk();
    await hear('streamCreated');
    expect([session()?.token, alertText()]).toEqual(['secret', undefined]);
    await press('call_end');
    await press('Go on talking');
    expect(session()?.token).toBe('secret');
    await press('call_end');
    await press('Somebody else is talking to him');
    expect([openScreens(), network.sent(CANCEL)]).toEqual([[], []]);
    // The doctor rings again.
    await ring();
    expect([session(), playing, begunHere.has(5)]).toEqual([undefined, 1, false]);
  },
);

test('who alone has talked to the doctor that a relative has asked for is not asked about anybody else', async () => {
  storage.delete('consultationsBegun');
  await talk();
  await press('call_end');
  expect(alertText()).toMatch('Do you want to end the call?');
  await press('alert_action_0');
  expect(network.sent(CANCEL)).toHaveLength(1);
});

test("an answer on the phone's call screen makes it a phone of the call, and not its only one", async () => {
  storage.delete('consultationsBegun');
  await acceptOutside(5);
  await ring();
  expect([begunHere.has(5), isOwnHere(5)]).toEqual([true, false]);
});

test('a phone that only waits too is told that its "cancel" may end the call of another', async () => {
  storage.delete('consultationsBegun');
  joinHere(5);
  await ring();
  await press('call_reject');
  expect(alertText()).toContain('Somebody else may be talking');
});

test('who refuses a booked doctor reads that it is the appointment that they cancel, also for who has answered', async () => {
  await ring();
  await become({ scheduled_to: '2024-03-05 14:05:00' });
  await press('call_reject');
  expect(alertText()).toMatch(/^You can't talk now\?\s.*may call again.*appointment.*also for somebody/);
  await press('Cancel the appointment');
  expect(network.sent(CANCEL)).toHaveLength(1);
});

test('who answers on the phone’s own call screen while the question stands here goes on talking, whatever they press', async () => {
  await ring();
  await press('call_reject');
  await acceptOutside(5);
  await happen(() => events.emit('voipCallAccepted'));
  await hear('subscriberConnected');
  await press('Accept Call');
  expect(session()?.sending?.publishAudio).toBe(true);
});

test('beside the phone that has answered, another rings for a minute', async () => {
  storage.delete('consultationsBegun');
  await ring();
  await pass(59_000);
  expect(playing).toBe(1);
  await pass(1000);
  expect([openScreens(), network.sent(CANCEL)]).toEqual([[], []]);
});

test('the phone that has asked falls silent after a minute, can still answer, and rings with the doctor', async () => {
  await ring();
  await pass(60_000);
  expect([playing, screen.queryByTestId('call_accept') !== null]).toEqual([0, true]);
  await happen(() => events.emit('doctorRings', '5'));
  expect(playing).toBe(1);
  await press('call_accept');
  expect(session()).toBeDefined();
});

test.each([
  [{ callCompleted: true }, 'VOIP Call Completed', undefined],
  [{ call_completed: '0', statusMessage: 'Too short' }, 'VOIP Call Completed', 'Too short'],
  [{ statusMessage: 'Too short' }, 'VOIP Call Failed', undefined],
  [{ callCompleted: 1, memberServiceRating: {} }, 'VOIP Call Failed', undefined],
])('closed with %j ends the call once, and the red button only leaves', async (fields, event, alert) => {
  await talk();
  await become({ status: 'closed', ...fields });
  await become({ status: 'closed', ...fields });
  expect([session(), tracked(event).length, alertText()]).toEqual([undefined, 1, alert]);
  expect(store.getState().consultation).toBeNull();

  if (alert) await press('alert_action_0');
  await press('call_end');
  expect([openScreens(), network.sent(CANCEL), store.getState().consultation]).toEqual([[], [], null]);
});

test('a call that goes on by phone leads back to the waiting room', async () => {
  await talk();
  await become({ service_provider: 'phone', info: {} });
  expect([session(), alertText()]).toEqual([undefined, expect.stringMatching('network is unstable')]);
  expect(openScreens()).toMatchObject([{ name: 'QVWaitingRoomVariantB', params: { id: 5 } }]);
});

test('who hangs up is out of the call at once, whatever the server says, and it is told until it has heard', async () => {
  network.answer(CANCEL, after(2000, status(500)), offline, { consultation_id: 5 });
  startWith({ consultation: { id: 6 } });
  await talk();
  await press('call_end');
  await press('alert_action_0');
  expect([session(), openScreens(), await keyValue.get('voipCallAccepted')]).toEqual([undefined, [], null]);
  await pass(60_000);
  expect([network.sent(CANCEL).length, alertText()]).toEqual([3, undefined]);
});

test('a call that comes back rings, and is not cancelled under its second ring', async () => {
  network.answer(CANCEL, status(500));
  await talk();
  await press('call_end');
  await press('alert_action_0');
  screen.unmount();
  await ring();
  await pass(59_000);
  expect([session(), playing, network.sent(CANCEL).length]).toEqual([undefined, 1, 1]);
});

test('a call that was refused keeps its question, and is not asked about', async () => {
  const latest = { consultation_id: 5, status: 'closed', location: { name: 'Dr Rana' } };
  startWith({ consultation: { id: 5, questionBody: 'I have a headache', reached: 'sent', voip } });
  await ring();
  await press('call_reject');
  expect([playing, alertText()]).toEqual([0, expect.stringMatching('Cancelling ends the consultation')]);
  await press('alert_action_1');
  expect([openScreens(), network.sent(CANCEL).length]).toEqual([[], 1]);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe('I have a headache');
  network.answer('GET consultations/last', latest);
  await act(() => checkPopUp(5));
  await pass(5000);
  expect(sheetState.get().open).toBe(false);
});

const silence = () => press('call_reject').then(() => press('alert_action_0'));
test.each<[string, boolean, () => Promise<void>]>([
  ['silenced where it was begun', true, silence],
  ['silenced on another phone', false, silence],
  ['left by the back key there', false, pressBack],
])('a call can be %s, and goes on elsewhere', async (_, isBegunHere, leave) => {
  if (!isBegunHere) storage.delete('consultationsBegun');
  startWith({ consultation: { id: 5, reached: 'sent', voip } });
  await ring();
  expect(playing).toBe(1);
  await leave();
  screen.unmount();
  expect([playing, openScreens(), network.sent(CANCEL), store.getState().consultation?.id]).toEqual([
    0,
    [],
    [],
    5,
  ]);
});

test.each<[string, CallEvent, CallEvent, string]>([
  ['their own', 'sessionReconnecting', 'sessionReconnected', 'Reconnecting…'],
  [
    'the doctor’s',
    'streamDestroyed',
    'streamCreated',
    "The doctor's line dropped. Waiting for it to come back…",
  ],
])('who talks while %s line is gone sees and hears that', async (_, goes, returns, said) => {
  await talk();
  await pass(300);
  await hear(goes);
  await pass(300);
  expect([screen.queryByText(said) !== null, playing]).toEqual([true, 1]);
  expect(screen.queryByTestId('call_timer')).toBeNull();
  await hear(returns);
  expect([screen.queryByText(said), playing]).toEqual([null, 0]);
  expect(screen.getByTestId('call_timer')).toBeTruthy();
  await pass(300);
  expect(say).toHaveBeenLastCalledWith('Your doctor is on the line');
});

test('a doctor who has hung up is not waited for', async () => {
  await talk();
  network.answer(CURRENT, after(500, status(404)));
  network.answer('GET consultations/5', { ...running, status: 'closed', callCompleted: true });
  await hear('streamDestroyed');
  expect([playing, screen.queryByText('Call ended')]).toEqual([0, null]);
  await pass(500);
  expect([playing, screen.queryByText('Call ended') !== null]).toEqual([0, true]);
});

test('a session that its client has given up is joined again, and so is one that could not be joined', async () => {
  await talk();
  for (const loss of ['sendingLost', 'sessionDisconnected', 'sessionFailed'] as const) {
    await hear(loss);
    expect([session(), screen.queryByText('Reconnecting…') !== null]).toEqual([undefined, true]);
    await pass(3000);
    expect(session()).toMatchObject({ token: 'secret', sending: { publishAudio: true } });
  }
  await hear('sessionConnected');
  await hear('streamCreated');
  expect(screen.getByTestId('call_timer')).toBeTruthy();
  await hear('sessionFailed');
  expect(session()).toBeDefined();
});

test('a missed call is called so, and rings when the doctor tries again', async () => {
  await ring();
  const doctorConference = { status: 'failed', close_status: 'memberUnreachable' };
  const location = { name: 'Dr Huda' };
  await become({ status: 'closed', call_completed: 0, doctorConference, location });
  expect(screen.getByText('Dr Huda')).toBeVisible();
  expect([playing, screen.queryByText("You missed the doctor's call") !== null]).toEqual([0, true]);
  await become({ status: 'in_progress' });
  await happen(() => events.emit('doctorRings', '6'));
  expect(playing).toBe(0);
  await happen(() => events.emit('doctorRings', '5'));
  expect([playing, screen.queryByTestId('call_accept') !== null]).toEqual([1, true]);
  await press('call_accept');
  expect(session()).toBeDefined();
});
