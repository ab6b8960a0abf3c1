/*
 * Checks the voice call page through its rendered screen, with the media session, the sounds and
 * the microphone check mocked. A test sets what the servers answer and rings the page, then
 * presses buttons, feeds session events or changes the record. It compares what is joined, played,
 * shown and sent. By default the member is signed in on the phone that began consultation 5 and
 * the call's credentials are ready; a test that needs something else overrides this before it
 * rings.
 */
import { act, screen } from '@testing-library/react-native';

import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { voiceCalls } from '#/consultation/shared/running';
import { look } from '#/consultation/tracking/look';
import { events } from '#/core/events';
import { begunHere } from '#/core/session/begunHere';
import { keptQuestion } from '#/core/store/actions';
import { playLoop } from '#/platform/media/callAudio';
import type { CallEvent, CallSessionProps } from '#/platform/media/callSessionProps';
import { checkMicPermission } from '#/platform/media/microphone';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, startWith, store, tracked } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, press, pressBack, showScreen } from '#/testing/screen';
import { sheetState } from '#/ui/overlays/QVActionSheet';
import { QVVoIPPage } from './QVVoIPPage';

// A string in the component's place renders as an element of that name, so the tests can find it
// and read its props without a native client.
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
/**
 * By default only the read of the current consultation carries the credentials; the record read by
 * its id has none.
 */
const current = { ...running, info: { voip } };
const CURRENT = 'GET consultations/current';
const CANCEL = 'PUT consultations/5/cancel';

/**
 * Counts the loops that were started and not yet stopped, so 1 means that one sound plays and 0
 * that none was left running.
 */
let playing = 0;
/**
 * Undefined when no session is mounted, which is how the tests see that nothing was joined.
 */
const session = () =>
  screen.UNSAFE_queryByType('CallSession' as never)?.props as CallSessionProps | undefined;
/**
 * Hands the payload over as `info`, the way a push or a link does.
 */
const ring = (payload: object = {}) => showScreen(QVVoIPPage, { info: { consultationId: '5', ...payload } });

/**
 * The wait after the event lets the work it has started finish before the test looks at the
 * screen.
 */
async function happen(event: () => void): Promise<void> {
  act(event);
  await pass();
}
const hear = (event: CallEvent) => happen(() => session()?.onEvent(event));
/** The servers change the record, and the app hears of it. */
async function become(fields: object): Promise<void> {
  // A closed consultation is no longer the current one, so that read answers 404, while the read
  // by id still gives the closing fields.
  const isOver = 'status' in fields && fields.status === 'closed';
  network.answer(CURRENT, isOver ? status(404) : { ...current, ...fields });
  network.answer('GET consultations/5', { ...running, ...fields });
  await act(() => look());
  await pass();
}

/**
 * Brings the call to the point where the doctor is heard, the starting point of the tests about a
 * running call.
 */
async function talk(): Promise<void> {
  await ring();
  await press('call_accept');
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
  // Hanging up cancels the consultation on the phone that began it. The test about another phone
  // takes this mark away again.
  begunHere.add(5);
  await signIn();
  network.answer('GET consultations/{id}', running);
  network.answer(CURRENT, current);
  network.answer(CANCEL, { consultation_id: 5 });
});

test("joins with the server's credentials, and sends nothing until the doctor is heard", async () => {
  // Two wrong sources are laid out, a stored consultation with another id and a payload with
  // credentials of its own. The server's answer comes a second late, so joining too early would
  // show.
  startWith({ consultation: { id: 6, voip: { apiKey: 'other', callId: 'other', token: 'other' } } });
  network.answer(CURRENT, after(1000, current));
  const silenced = jest.fn();
  events.on('callSounds', silenced);
  await ring({ apiKey: 'evil', callId: 'evil', token: 'evil', serviceProvider: 'evil' });
  expect([session(), playing]).toEqual([undefined, 1]);
  expect(silenced).toHaveBeenCalled();
  // The back key leaves this ringing call on the screen, since accept can still be pressed after
  // it. On a phone that has not begun the consultation the same key leaves the page.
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
  // A second subscriberConnected must not restart the clock: 60 seconds and 1 more after the
  // first, it reads 01:01.
  await hear('subscriberConnected');
  await pass(1000);
  expect([session()?.sending?.publishAudio, playing]).toEqual([true, 0]);
  expect(screen.getByTestId('call_timer')).toHaveTextContent('01:01');
  expect(screen.queryByText('Incoming Call')).toBeNull();
});

// Each row gives the answer for the current consultation and then the one for the record with id
// 5.
test.each([
  ['another call runs', { ...current, consultation_id: 6 }, status(404)],
  ['nothing runs', status(404), status(404)],
  [
    'it is a chat',
    { ...current, medium: 'Chat' },
    { ...running, medium: 'Chat', service_provider: 'rocket' },
  ],
])('a link that says "accepted" joins and cancels nothing when %s', async (_, now, record) => {
  network.answer('GET consultations/{id}', record);
  network.answer(CURRENT, now);
  // The kept answer and the payload's credentials both speak for joining, so only the server's
  // records can hold the page back.
  await keyValue.set('voipCallAccepted', '{"consultationId":5}');
  await ring(voip);
  expect([session(), playing, alertText()]).toEqual([undefined, 0, undefined]);

  await press('call_end');
  expect([openScreens(), network.sent(CANCEL)]).toEqual([[], []]);
});

// Unlike in the rows above, the record of consultation 5 can be read here and is no chat, so the
// ringing goes on whatever counts as current.
test.each([
  ['names it booked', { ...running, status: 'scheduled' }, { ...running, status: 'scheduled' }],
  ['names a question that waits beside it', { ...running, consultation_id: 6, status: 'open' }, current],
])('a call rings on while the server still %s', async (_, now, record) => {
  network.answer('GET consultations/{id}', record);
  network.answer(CURRENT, now);
  await ring();
  expect([playing, screen.queryByText('Incoming Call') !== null]).toEqual([1, true]);
});

test('a call that the flow has brought outlasts a refused read', async () => {
  startWith({ consultation: { id: 5, voip } });
  // The store already has the credentials, so a refused read takes nothing away from the call.
  network.answer(CURRENT, status(429));
  await talk();
  expect(session()).toMatchObject({ token: 'secret', sending: { publishAudio: true } });
});

test("an answer on the phone's call screen counts for its own call only", async () => {
  // The kept answer names consultation 4, so this ring stays unanswered. Once 5 is kept, the event
  // alone must answer the page that is already open.
  await keyValue.set('voipCallAccepted', '{"consultationId":4}');
  await ring();
  expect(session()).toBeUndefined();
  await keyValue.set('voipCallAccepted', '{"consultationId":5}');
  await happen(() => events.emit('voipCallAccepted'));
  expect(session()).toBeDefined();
});

test('waits for the token through a failed request', async () => {
  // The answers are used in turn: a record without credentials, a failed request, then the full
  // record.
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
  // Opened with the id directly in the params, as the flow does, and not with a payload under
  // `info`.
  await showScreen(QVVoIPPage, { id: 5 });
  await press('call_accept');
  expect(session()?.token).toBe('secret');
});

test('without the microphone the member is told, and only listens', async () => {
  jest.mocked(checkMicPermission).mockResolvedValue('blocked');
  await ring();
  await press('call_accept');
  expect(alertText()).toMatch('Permission to use microphone');
  expect(session()).toMatchObject({ token: 'secret', sending: undefined });
});

// Each row gives the closing fields, the event to be tracked and the alert, undefined where none
// may show. The same status message is shown for the completed call of the second row and not for
// the failed one of the third.
test.each([
  [{ callCompleted: true }, 'VOIP Call Completed', undefined],
  [{ call_completed: '0', statusMessage: 'Too short' }, 'VOIP Call Completed', 'Too short'],
  [{ statusMessage: 'Too short' }, 'VOIP Call Failed', undefined],
  [{ callCompleted: 1, memberServiceRating: {} }, 'VOIP Call Failed', undefined],
])('closed with %j ends the call once, and the red button only leaves', async (fields, event, alert) => {
  await talk();
  expect([...voiceCalls]).toEqual(['5']);
  await become({ status: 'closed', ...fields });
  // The same news arrives twice. Were the end handled again, the count of tracked events below
  // would be 2.
  await become({ status: 'closed', ...fields });
  // The doctor can ring again.
  expect([...voiceCalls]).toEqual([]);
  expect([session(), tracked(event).length, alertText()]).toEqual([undefined, 1, alert]);
  expect(store.getState().consultation).toBeNull();

  if (alert) await press('alert_action_0');
  await press('call_end');
  expect([openScreens(), network.sent(CANCEL), store.getState().consultation]).toEqual([[], [], null]);
});

test('a call that goes on by phone leads back to the waiting room', async () => {
  await talk();
  // The provider is no longer the one for calls in the app and the credentials are gone, so the
  // session has to be left.
  await become({ service_provider: 'phone', info: {} });
  expect([session(), alertText()]).toEqual([undefined, expect.stringMatching('network is unstable')]);
  expect(openScreens()).toMatchObject([{ name: 'QVWaitingRoomVariantB', params: { id: 5 } }]);
});

test('who hangs up is out of the call at once, whatever the server says, and it is told until it has heard', async () => {
  // The cancel meets a late 500, then no network, then success, which makes the three requests
  // counted below.
  network.answer(CANCEL, after(2000, status(500)), offline, { consultation_id: 5 });
  // The store holds another consultation, so the cancel must take its id from the call itself.
  startWith({ consultation: { id: 6 } });
  await talk();
  await press('call_end');
  expect([session(), openScreens(), await keyValue.get('voipCallAccepted')]).toEqual([undefined, [], null]);
  await pass(60_000);
  expect([network.sent(CANCEL).length, alertText()]).toEqual([3, undefined]);
});

test('a call that comes back rings, and is not cancelled under its second ring', async () => {
  network.answer(CANCEL, status(500));
  await talk();
  await press('call_end');
  // The refused cancel would be sent again later. The new ring must stop that, so a minute on the
  // count is still 1.
  screen.unmount();
  await ring();
  await pass(60_000);
  expect([session(), playing, network.sent(CANCEL).length]).toEqual([undefined, 1, 1]);
});

test('a call that was refused keeps its question, and is not asked about', async () => {
  const latest = { consultation_id: 5, status: 'closed', location: { name: 'Dr Rana' } };
  startWith({ consultation: { id: 5, questionBody: 'I have a headache', reached: 'sent', voip } });
  await ring();
  await press('call_reject');
  expect([openScreens(), network.sent(CANCEL).length]).toEqual([[], 1]);
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe('I have a headache');
  // The refused consultation is now the last one and closed. Neither the check nor the five
  // seconds after it may open the sheet.
  network.answer('GET consultations/last', latest);
  await act(() => checkPopUp(5));
  await pass(5000);
  expect(sheetState.get().open).toBe(false);
});

test.each<[string, () => Promise<void>]>([
  ['rejected', () => press('call_reject')],
  ['left by the back key', pressBack],
  [
    'left after it was answered',
    async () => {
      await press('call_accept');
      await hear('subscriberConnected');
      await press('call_end');
    },
  ],
])('on a phone that has not begun it, a call can be %s, and goes on elsewhere', async (_, leave) => {
  // Takes back the mark set before each test. Every way of leaving must then stop the sound and
  // close the page, while no cancel goes out and the stored consultation stays.
  storage.delete('consultationsBegun');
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
  // Should the doctor call again, it rings.
  expect(await keyValue.get('voipCallAccepted')).toBeNull();
});

test('who talks while the line is gone sees and hears that', async () => {
  await talk();
  await hear('sessionReconnecting');
  // A lost line starts a loop again, which plays until the line is back, and the timer gives way
  // to the notice.
  expect([screen.queryByText('Reconnecting…') !== null, playing]).toEqual([true, 1]);
  expect(screen.queryByTestId('call_timer')).toBeNull();
  await hear('sessionReconnected');
  expect([screen.queryByText('Reconnecting…'), playing]).toEqual([null, 0]);
  expect(screen.getByTestId('call_timer')).toBeTruthy();
});

test('a session that its client has given up is joined anew', async () => {
  await talk();
  await hear('sessionLost');
  expect([session(), screen.queryByText('Reconnecting…') !== null]).toEqual([undefined, true]);
  // This is the pause that LastingSession keeps before it mounts the session again.
  await pass(3000);
  expect(session()).toMatchObject({ token: 'secret', sending: { publishAudio: true } });
  // For a session joined anew sessionConnected ends the notice, as sessionReconnected does in the
  // test above.
  await hear('sessionConnected');
  expect(screen.getByTestId('call_timer')).toBeTruthy();
});
