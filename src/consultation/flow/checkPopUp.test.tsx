import type { ReactElement } from 'react';
import { Next } from '#/consultation/shared/Next';
import { closeConsultation } from '#/consultation/tracking/closeConsultation';
import { giveUp, isGivenUp } from '#/consultation/tracking/giveUp';
import { stopTracking } from '#/consultation/tracking/stopTracking';
import { cancelConference } from '#/core/endpoints';
import { navigate, popToTop } from '#/core/navigation';
import { logoutAction } from '#/core/session/session';
import { updateModalView } from '#/core/store/actions';
import { storage } from '#/platform/storage/fastStore';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { after, network, offline, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { checkPopUp } from './checkPopUp';

const LAST = 'GET consultations/last';
const FORM = ['QVConsultationOptions', 'QVConsultationForm'];

const daysAgo = (days: number) =>
  new Date(Date.now() - days * 86_400_000).toISOString().slice(0, 19).replace('T', ' ');
const closed = (fields = {}) => ({
  consultation_id: 5,
  parent_consultation_id: 3,
  status: 'closed',
  medium: 'GSM',
  date_added: daysAgo(1),
  location: { name: 'Dr Rana' },
  serviceQuestion: { question_body: 'I have a headache' },
  info: { questionBody: 'I have a headache' },
  ...fields,
});
const checked = { medium: 'Chat', checkOnGoingConsultation: true, checkFollowUp: true };
const sent = { ...checked, id: 5, screen: 'QVWaitingRoomVariantB' };
const draft = { ...checked, preQuestionBody: 'Half a ques', screen: 'QVConsultationForm' };

const screens = () => openScreens().map(({ name }) => name);
const showSheet = jest.spyOn(QVActionSheet, 'show');

function popup(): string | undefined {
  if (showSheet.mock.calls.length > 0) return 'rating';
  if (store.getState().general.modalView) return 'recall';
  return screens().includes('QVRejectReasons') ? 'reasons' : undefined;
}

/** The consultation about which the popup asks. */
function subject(): unknown {
  const view = showSheet.mock.lastCall?.[0].customView ?? store.getState().general.modalView;
  const props = (view as ReactElement<object> | null)?.props ?? openScreens().at(-1)?.params;
  return props && 'consultationId' in props ? props.consultationId : undefined;
}

async function atStart() {
  await checkPopUp(store.getState().consultation);
  await pass();
}

beforeEach(async () => {
  storage.delete('consultationPopUp');
  await signIn({ canAccessService: true, phone_verified: true });
});
afterEach(stopTracking);

test.each<[string, () => object, string | undefined]>([
  ['59 days old', () => ({ date_added: daysAgo(59.9) }), 'rating'],
  ['60 days old', () => ({ date_added: daysAgo(60) }), undefined],
  ['without a date', () => ({ date_added: undefined }), undefined],
  ['rated', () => ({ memberServiceRating: {} }), undefined],
  ['without a doctor', () => ({ location: {} }), undefined],
  ['given up by its doctor', () => ({ doctorConference: { status: 'cancelled', duration: 0 } }), undefined],
  ['broken off', () => ({ doctorConference: { status: 'cancelled', duration: 90 } }), 'rating'],
  [
    'booked and cancelled',
    () => ({ scheduled_to: daysAgo(1), doctorConference: { close_status: 'memberCancelled' } }),
    undefined,
  ],
  ['too short', () => ({ doctorConference: { closeStatus: 'callDuration', duration: 4 } }), 'recall'],
  [
    'unanswered',
    () => ({ doctorConference: { status: 'failed', close_status: 'memberUnreachable' } }),
    'reasons',
  ],
])('a last consultation that is %s has its one turn', async (_, fields, expected) => {
  // The one before it has had its own.
  storage.set('consultationPopUp', 4);
  network.answer(LAST, closed(fields()));
  await atStart();
  expect([popup(), subject()]).toEqual([expected, expected && 5]);
  expect(storage.getNumber('consultationPopUp')).toBe(5);

  showSheet.mockClear();
  store.dispatch(updateModalView(null));
  await atStart();
  expect([showSheet.mock.calls, store.getState().general.modalView]).toEqual([[], null]);
});

test('a booked follow-up has its turn once it has taken place', async () => {
  network.answer(LAST, closed({ status: 'scheduled' }));
  await atStart();
  expect(popup()).toBeUndefined();

  network.answer(LAST, closed());
  await atStart();
  expect(popup()).toBe('rating');
});

test("the rating waits for who still reads the doctor's last words", async () => {
  network.answer(LAST, closed({ medium: 'Chat' }));
  navigate('QVNewChat', { id: 5 });
  await atStart();
  expect([popup(), screens()]).toEqual([undefined, ['QVNewChat']]);

  popToTop();
  await atStart();
  expect(popup()).toBe('rating');
});

test('a new consultation inherits nothing of the one stored before', async () => {
  startWith({ consultationInfo: { lastConsultationInfo: { consultation_id: 4, memberServiceRating: {} } } });
  network.answer(LAST, closed());
  await atStart();
  expect(store.getState().consultationInfo.lastConsultationInfo).toEqual({ ...closed(), ...closed().info });
});

test.each([
  ['in_queue', ['QVWaitingRoomVariantB']],
  ['pre_question', [...FORM, 'QVConsultationPHRList', 'QVConsultationPreQ', 'QVConsultationPreview']],
])('one in "%s" opens again, also over a request that never heard of it', async (state, expected) => {
  startWith({
    consultation: {
      ...checked,
      medium: 'GSM',
      questionBody: 'I have a headache',
      screen: 'QVConsultationForm',
    },
  });
  network.answer(LAST, closed({ status: state, phr_id: 3, patient: { phr_id: 3 } }));
  network.answer('GET phrs/3', status(500));
  await atStart();
  expect([screens(), store.getState().consultation?.id]).toEqual([expected, 5]);
  expect(storage.getNumber('consultationPopUp')).toBeUndefined();
});

test.each([
  ['pre_question', FORM, undefined],
  ['in_queue', ['QVWaitingRoomVariantB'], draft.preQuestionBody],
])('a question that was being written outlives another in "%s"', async (state, expected, kept) => {
  startWith({ consultation: draft });
  network.answer(LAST, closed({ status: state, phr_id: 3, patient: { phr_id: 3 } }));
  await atStart();
  expect([screens(), store.getState().flow.keptQuestion]).toEqual([expected, kept]);
});

test('who has waited in vain while the app was closed is told', async () => {
  startWith({ consultation: { ...sent, questionBody: 'I have a headache', donePreQ: true } });
  network.answer(LAST, closed({ location: null }));
  await show();
  await atStart();
  expect(alertText()).toMatch(/ended before a doctor came/);
});

test.each([
  ['a closed consultation', closed()],
  ['none', status(404)],
  ['no connection', offline],
])('a question that was being written is there again, with %s before it', async (_, answer) => {
  startWith({ consultation: draft });
  network.answer(LAST, answer);
  await atStart();
  expect([screens(), store.getState().consultation?.preQuestionBody]).toEqual([FORM, 'Half a ques']);
});

test('the request of a consultation that ended meanwhile is dropped', async () => {
  startWith({ consultation: sent });
  await keyValue.set('inProgressChat', '{"consultationId":5}');
  network.answer(LAST, closed());
  await atStart();
  expect([screens(), store.getState().consultation, popup()]).toEqual([[], null, 'rating']);
  expect(await keyValue.get('inProgressChat')).toBeNull();
});

test('one that was left before a restart stays left, and its cancel is tried again', async () => {
  storage.set('givenUp_5', true);
  startWith({ consultation: draft });
  network.answer(LAST, closed({ status: 'in_progress' }));
  network.answer('PUT consultations/5/cancel', status(500), { consultation_id: 5 });
  network.answer('GET consultations/5', { status: 'in_progress' });
  await atStart();
  await atStart();
  expect([screens(), store.getState().consultation?.id]).toEqual([FORM, undefined]);
  await pass(10_000);
  expect(network.sent('PUT consultations/5/cancel')).toHaveLength(2);
  expect(storage.getBoolean('givenUp_5')).toBeUndefined();
});

test('one that is left is cancelled, also when an earlier cancel turns out to have arrived', async () => {
  network.answer('PUT consultations/4/cancel', offline);
  network.answer('GET consultations/4', offline, { status: 'closed' });
  await cancelConference({ consultation_id: 4 });
  network.answer('PUT consultations/5/cancel', { consultation_id: 5 });
  giveUp(5);
  await pass(10_000);
  expect(network.sent('PUT consultations/5/cancel')).toHaveLength(1);
});

test("a cancel that is still owed is not sent in the next member's name", async () => {
  network.answer('PUT consultations/5/cancel', status(500));
  network.answer('GET consultations/5', { status: 'in_progress' });
  giveUp(5);
  await pass();
  logoutAction(store.dispatch);
  await signIn({ userId: 8, member_id: 8 });
  await pass(30_000);
  expect([network.sent('PUT consultations/5/cancel').length, isGivenUp(5)]).toEqual([1, false]);
});

test('a question whose consultation lapsed before any doctor heard of it is back on the form', async () => {
  const asked = { questionBody: 'A cough', attachmentList: [11] };
  startWith({ consultation: { ...checked, ...asked, id: 5, screen: 'QVConsultationPreQ' } });
  network.answer(LAST, closed({ location: null }));
  await atStart();
  expect(screens()).toEqual(FORM);
  expect(store.getState().consultation).toMatchObject({ preQuestionBody: 'A cough', attachmentList: [11] });
  expect(store.getState().consultation?.id).toBeUndefined();
});

test.each(['closed', 'pre_question'])(
  'a member who is asking anew is left alone by one that is %s',
  async (state) => {
    network.answer(LAST, closed({ status: state }));
    await Next(checked, 'test');
    await checkPopUp();
    expect([screens(), popup(), storage.getNumber('consultationPopUp')]).toEqual([
      ['QVConsultationForm'],
      undefined,
      undefined,
    ]);
  },
);

test.each<[string, () => unknown, string[]]>([
  ['the chat has begun', () => Next({ ...sent, chat: { groupId: '5' } }, 'test'), ['QVNewChat']],
  ['the member has cancelled', closeConsultation, []],
])('a slow answer does not open the waiting room again once %s', async (_, meanwhile, expected) => {
  startWith({ consultation: sent });
  network.answer(LAST, after(3000, closed({ status: 'in_queue', phr_id: 3, patient: { phr_id: 3 } })));
  checkPopUp();
  await meanwhile();
  await pass(3000);
  expect(screens()).toEqual(expected);
});

test.each([
  ['a push', { consultation_id: '5' }],
  ['the list of chats', { offlineChat: { consultation_id: 5 } }],
])('a chat that %s has opened keeps what the member opened above it', async (_, params) => {
  navigate('QVNewChat', params);
  navigate('QVFollowUpList');
  network.answer(LAST, closed({ status: 'in_progress', medium: 'Chat', info: { chat: { groupId: '5' } } }));
  await atStart();
  expect(screens()).toEqual(['QVNewChat', 'QVFollowUpList']);
});
