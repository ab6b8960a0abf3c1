import { act } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { keepDraft, keptQuestion, updateModalView } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { storage } from '#/platform/storage/fastStore';
import { say } from '#/platform/views/screenReader';
import { saidMaybe } from '#/pregnancy/shared/isPregnant';
import { handOn, openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { checkPopUp } from './checkPopUp';

const LAST = 'GET consultations/last';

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
  const asked = view as ReactElement<{ consultation: Consultation }> | null;
  const params: { consultationId?: number } | undefined = openScreens().at(-1)?.params;
  return asked?.props.consultation.consultation_id ?? params?.consultationId;
}

async function atStart() {
  checkPopUp();
  // The one before may still be drawn.
  await pass(1000);
}

beforeEach(async () => {
  storage.delete('consultationsAsked');
  for (const id of [5, 6, 8]) begunHere.add(id);
  await signIn({ canAccessService: true, phone_verified: true, phrs: [{ phr_id: 3 }] });
});

test('a "maybe pregnant" leaves the record with its consultation, unless there is a pregnancy by then', async () => {
  const answered = { having_pregnancy: 'yes', phrPregnancy: null };
  network.answer(LAST, closed());
  network.answer('GET phrs/3', { phr_id: 3, ...answered });
  const date_of_last_period_first_day = daysAgo(40).slice(0, 10);
  network.answer('GET phrs/4', { phr_id: 4, ...answered, phrPregnancy: { date_of_last_period_first_day } });
  network.answer('PUT phrs/3', status(500), {});
  for (const phrId of [3, 4]) saidMaybe.add(phrId);

  startWith({ consultation: { id: 6 } });
  await atStart();
  // Whoever holds the phone after a logout has nothing to do with it.
  await handOn();
  await atStart();
  // After a new sign-in the doctor is still awaited, and has yet to read it.
  await signIn({ phrs: [{ phr_id: 3 }, { phr_id: 4 }] });
  startWith({ consultation: null });
  network.answer(LAST, closed({ status: 'open' }), closed());
  await atStart();
  expect(network.sent('GET phrs/3')).toEqual([]);
  for (const _ of ['without a server', 'with one', 'once it is done']) await atStart();
  expect(network.sent('PUT phrs/3')).toEqual([{ having_pregnancy: null }, { having_pregnancy: null }]);
  expect(network.sent('PUT phrs/4')).toEqual([]);
});

test.each<[string, () => object, string | undefined]>([
  ['59 days old', () => ({ date_added: daysAgo(59.9) }), 'rating'],
  ['60 days old', () => ({ date_added: daysAgo(60) }), undefined],
  [
    'asked long before its doctor came',
    () => ({ date_added: daysAgo(61), accepted_date: daysAgo(1) }),
    'rating',
  ],
  ['without a date', () => ({ date_added: undefined }), undefined],
  ['rated', () => ({ memberServiceRating: {} }), undefined],
  ['without a doctor', () => ({ location: {} }), undefined],
  ['of somebody who has left the family', () => ({ phr_id: 4 }), undefined],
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
  await pass(1000);
  expect(jest.mocked(say).mock.calls.flat().includes(t('tryOn'))).toBe(expected === 'reasons');

  showSheet.mockClear();
  store.dispatch(updateModalView(null));
  await atStart();
  expect([showSheet.mock.calls, store.getState().general.modalView]).toEqual([[], null]);
});

test.each([
  [{ status: 'failed', close_status: 'memberUnreachable' }, 'reasons'],
  [{ close_status: 'callDuration', duration: 4 }, 'recall'],
])(
  'what a doctor has written in a booked chat that the app slept through is read before anything is asked: %j',
  async (doctorConference, asked) => {
    network.answer(LAST, closed({ medium: 'Chat', scheduled_to: daysAgo(0.1), doctorConference }));
    const words = { message: 'Go to the emergency room', sent_time: daysAgo(0.1), member_id: 77 };
    network.answer('GET consultations/5/chat-history', [words]);
    await atStart();
    expect([screens(), popup()]).toEqual([['QVNewChat'], undefined]);
    popToTop();
    await pass(1000);
    expect(popup()).toBe(asked);
  },
);

test.each([
  {},
  { close_status: 'callDuration', duration: 4 },
  { status: 'failed', close_status: 'memberUnreachable' },
])(
  'whoever has another phone of the account is asked nothing about a doctor whom they have not had: %j',
  async (conference) => {
    storage.delete('consultationsBegun');
    network.answer(LAST, closed({ doctorConference: conference }));
    await atStart();
    expect([popup(), jest.mocked(say).mock.calls]).toEqual([undefined, []]);
  },
);

test('what was skipped is not asked again after somebody else has used the phone', async () => {
  network.answer(LAST, closed());
  await atStart();
  await handOn();
  await signIn({ userId: 8, member_id: 8 });
  network.answer(LAST, closed({ consultation_id: 8 }));
  await atStart();
  expect(showSheet).toHaveBeenCalledTimes(2);

  await handOn();
  await signIn();
  network.answer(LAST, closed());
  await atStart();
  expect(showSheet).toHaveBeenCalledTimes(2);
});

test('a booked follow-up has its turn once it has taken place', async () => {
  network.answer(LAST, closed({ status: 'scheduled' }));
  await atStart();
  expect(popup()).toBeUndefined();

  network.answer(LAST, closed());
  await atStart();
  expect(popup()).toBe('rating');
});

test('of two that have taken place, the older one has its turn too, and first', async () => {
  network.answer(LAST, closed({ consultation_id: 6 }));
  network.answer('GET consultations/5', closed());
  network.answer('GET consultations/6', closed({ consultation_id: 6 }));
  network.answer('GET {service}/reasons', []);
  network.answer('GET consultations/5/chat-history-info', []);
  await show();
  checkPopUp(5);
  await pass();
  await pass(1000);
  expect([showSheet.mock.calls.length, subject()]).toEqual([1, 5]);
  act(() => QVActionSheet.hide());
  await pass(1000);
  expect([showSheet.mock.calls.length, subject()]).toEqual([2, 6]);
});

test('the question waits for who is still busy, and closes nothing', async () => {
  network.answer(LAST, closed());
  navigate('QVDrugsAddEdit', {} as never);
  await atStart();
  await pass(60_000);
  expect([popup(), screens()]).toEqual([undefined, ['QVDrugsAddEdit']]);

  popToTop();
  await pass(1000);
  expect(popup()).toBe('rating');
});

test.each([
  [3, undefined],
  [4, 'reasons'],
])('a doctor who was missed is not asked for again once person %i has another', async (phrId, expected) => {
  const missed = { status: 'failed', close_status: 'memberUnreachable' };
  network.answer(LAST, closed({ phr_id: 3, doctorConference: missed }));
  startWith({ consultation: { id: 6, reached: 'sent', patient: { phrId } } });
  await atStart();
  startWith({ consultation: null });
  await pass(1000);
  expect(popup()).toBe(expected);
});

test.each([
  ['before its doctor came', 2, undefined],
  ['since then, as it has come back', 0, 'I have a headache'],
])('a question that another phone has asked is no unsent one if it was written %s', async (_, days, left) => {
  const content = { preQuestionBody: 'I have a headache' };
  store.dispatch(keepDraft({ key: 'doctorQuestion/', content, writtenAt: Date.now() - days * 86_400_000 }));
  network.answer(LAST, closed({ call_completed: 1, memberServiceRating: {} }));
  await show();
  await atStart();
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe(left);
});

test('a new consultation inherits nothing of the one stored before', async () => {
  startWith({ consultationInfo: { lastConsultationInfo: { consultation_id: 4, memberServiceRating: {} } } });
  const latest = closed();
  network.answer(LAST, latest);
  await atStart();
  expect(store.getState().consultationInfo.lastConsultationInfo).toEqual({ ...latest, ...latest.info });
});
