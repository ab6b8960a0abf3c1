import { act } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { navigate, popToTop } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { updateModalView } from '#/core/store/actions';
import { storage } from '#/platform/storage/fastStore';
import { handOn, openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { network } from '#/testing/network';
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
  await pass();
}

beforeEach(async () => {
  storage.delete('consultationsAsked');
  await signIn({ canAccessService: true, phone_verified: true });
});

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

test('a new consultation inherits nothing of the one stored before', async () => {
  startWith({ consultationInfo: { lastConsultationInfo: { consultation_id: 4, memberServiceRating: {} } } });
  network.answer(LAST, closed());
  await atStart();
  expect(store.getState().consultationInfo.lastConsultationInfo).toEqual({ ...closed(), ...closed().info });
});
