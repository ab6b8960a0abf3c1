import { act } from '@testing-library/react-native';
import { Next } from '#/consultation/shared/Next';
import { startConsultation } from '#/consultation/start/startConsultation';
import { useShowing } from '#/consultation/tracking/useShowing';
import { begunHere } from '#/core/session/begunHere';
import { keepQuestion, keptQuestion, removeDrafts, removeDraftsOfOthers } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { storage } from '#/platform/storage/fastStore';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { type Answer, network, offline, status } from '#/testing/network';
import { alertText, press, pressBack, show } from '#/testing/screen';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';
import { takeUpQuestion } from './takeUpQuestion';

const CURRENT = 'GET consultations/current';
const FORM = ['QVConsultationOptions', 'QVConsultationForm'];

const checked = { medium: 'Chat', reached: 'checked', haveFollowUp: false };
/** With a text that stands in its form. */
const draft = { ...checked, screen: 'QVConsultationForm' };
const asked = {
  ...checked,
  questionBody: 'A cough',
  attachmentList: [11],
  id: 5,
  screen: 'QVConsultationPreQ',
};
const sent = { ...checked, questionBody: 'A cough', id: 5, reached: 'sent', screen: 'QVWaitingRoomVariantB' };
const record = (state: string, fields = {}) => ({
  consultation_id: 5,
  status: state,
  medium: 'GSM',
  phr_id: 3,
  patient: { phr_id: 3 },
  info: { questionBody: 'I have a headache' },
  ...fields,
});

const screens = () => openScreens().map(({ name }) => name);
const stored = () => store.getState().consultation;
const typed = () => keptQuestion(store.getState())?.preQuestionBody;

function Showing() {
  useShowing();
  return null;
}

async function start(consultation: object | null, current: Answer, hasJustSignedIn = false) {
  startWith({ consultation });
  store.dispatch(consultation === draft ? keepQuestion({ preQuestionBody: 'Half a ques' }) : removeDrafts());
  network.answer(CURRENT, current);
  await show(<Showing />);
  await act(() => takeUpQuestion(hasJustSignedIn));
  await pass();
}

beforeEach(async () => {
  begunHere.add(5);
  await signIn({ canAccessService: true, phone_verified: true });
  network.answer('GET phrs/3', status(500));
  network.answer('GET consultations/{id}', {});
  network.answer('DELETE consultations/{id}', status(204));
});

test.each([
  [3, 'QVConsultationPHRList'],
  [4, 'QVConsultationPreQ'],
])('a question about %d, of whom 3 was removed from the family since, goes on at %s', async (phrId, due) => {
  await signIn({ canAccessService: true, phone_verified: true, phrs: [{ phr_id: 4 }, { phr_id: 5 }] });
  network.answer('GET phrs/4', status(500));
  await start({ ...asked, patient: { phrId } }, record('pre_question'));
  expect(screens().at(-1)).toBe(due);
});

test.each<[string, object | null, Answer, string[]]>([
  ['a draft, with nothing before it', draft, status(404), FORM],
  ['a draft, without a connection', draft, offline, FORM],
  ['a draft, and an older question that was never sent', draft, record('pre_question'), FORM],
  [
    'a draft, and one of another day that was never sent',
    draft,
    record('pre_question', { date_added: '2026-01-06 08:00:00' }),
    FORM,
  ],
  ['a question whose consultation has lapsed', asked, status(404), FORM],
  [
    'one that was begun here, and of which the phone keeps nothing else',
    null,
    record('pre_question'),
    [...FORM, 'QVConsultationPHRList', 'QVConsultationPreQ'],
  ],
  ['one that another phone writes', null, record('pre_question', { consultation_id: 6 }), []],
  ['a draft, while another waits', draft, record('in_queue'), ['QVWaitingRoomVariantB']],
  [
    'a wait that goes on, though a later follow-up is booked',
    sent,
    record('open'),
    ['QVWaitingRoomVariantB'],
  ],
])('%s', async (_, left, current, expected) => {
  await start(left, current);
  expect(screens()).toEqual(expected);
});

test('a question of another day opens nothing by itself, and goes by the member’s word', async () => {
  network.answer('PUT consultations/5/cancel', { consultation_id: 5 });
  await start(asked, record('pre_question', { date_added: '2026-01-06 08:00:00' }));
  expect(screens()).toEqual([]);
  expect(alertText()).toMatch(/^Your question of Tuesday 6\sJanuary/);
  await press(t('notNow'));
  expect([screens(), stored()?.id]).toEqual([[], 5]);
  expect(network.sent('PUT consultations/5/cancel')).toEqual([]);
  await act(() => takeUpQuestion());
  await press(t('draftDiscard'));
  expect([screens(), stored()]).toEqual([[], null]);
  expect(network.sent('PUT consultations/5/cancel')).toHaveLength(1);
});

test.each([
  ['the app starts', () => takeUpQuestion()],
  ['she begins anew', () => Next({ medium: 'Chat' })],
])('the question of another day is about whom it was left, not chosen first: %s', async (_, begin) => {
  const phrs = [
    { phr_id: 3, name: 'Amal' },
    { phr_id: 4, name: 'Karim' },
  ];
  await signIn({ canAccessService: true, phone_verified: true, phrs });
  network.answer('GET phrs/4', status(500));
  const consultation: object = { ...asked, patient: { phrId: 4, name: 'Karim' } };
  startWith({ consultation });
  network.answer(CURRENT, record('pre_question', { medium: 'Chat', date_added: '2026-01-06 08:00:00' }));
  await show(<Showing />);
  await act(begin);
  expect(alertText()).toMatch(/Karim/);
  await press(t('continue'));
  expect([screens().at(-1), stored()?.patient?.phrId]).toEqual(['QVConsultationPreQ', 4]);
});

test.each([
  ['2026-01-06 08:00:00', 'QVConsultationPreQ'],
  [undefined, 'QVConsultationPreview'],
])('what the record lacks by now is asked before a question of %s goes on', async (date_added, expected) => {
  const record3 = { phr_id: 3, age: 8, gender: 'male', height: 120, weight: 25, having_drug: null };
  network.answer('GET phrs/3', { ...record3, having_disease: 'no', having_allergy: 'no' });
  const answered = { ...asked, patient: { phrId: 3 }, reached: 'answered', screen: 'QVConsultationPreview' };
  await start(answered, record('pre_question', { date_added }));
  if (date_added) await press(t('continue'));
  expect(screens().at(-1)).toBe(expected);
});

test.each([
  ['that waited for a plan is asked about, unread', 'A fever', /is not sent yet[^A]*$/],
  ['that was only typed waits in its form, and nobody else reads it', undefined, /^$/],
])('a question of another day %s', async (_, questionBody, expected) => {
  startWith({ consultation: { medium: 'Chat', questionBody, screen: 'QVConsultationForm' } });
  const writtenAt = Date.now() - 3 * 86_400_000;
  store.dispatch(keepQuestion({ preQuestionBody: 'A fever', writtenAt }));
  network.answer(CURRENT, status(404));
  await show(<Showing />);
  await act(() => takeUpQuestion());
  await pass();
  expect([screens(), network.sent('POST consultations')]).toEqual([[], []]);
  expect(alertText() ?? '').toMatch(expected);
  expect(typed()).toMatch(/: A fever$/);
});

test.each([
  ['still being written', draft, []],
  ['sent, and waited for this', { ...draft, questionBody: 'A cough' }, FORM],
])('after a sign-in elsewhere: a question that was %s', async (_, left, opened) => {
  await start(left, status(404), true);
  expect(screens()).toEqual(opened);
  // Nothing is lost to its own writer, and the next start opens no other's.
  if (left === draft) expect([typed(), stored()]).toEqual(['Half a ques', null]);
});

describe('a question that was asked by a guest some hours before a sign-in', () => {
  beforeEach(() => {
    // In the first hours of a day it would bear the name of the day before.
    jest.setSystemTime(new Date().setHours(12, 0));
    network.answer('GET consultations/follow-up-consultations', []);
    startWith({ consultation: { medium: 'Chat', questionBody: 'A secret', screen: 'QVAuthLandingPage' } });
    store.dispatch(keepQuestion({ preQuestionBody: 'A secret', writtenAt: Date.now() - 2 * 3_600_000 }));
    network.answer(CURRENT, status(404));
  });
  const begin = async (hasJustSignedIn: boolean) => {
    await act(() => takeUpQuestion(hasJustSignedIn));
    await pass();
  };

  test.each([
    ['yes', 'A secret'],
    ['no', undefined],
  ] as const)('is read by nobody before they say that it is theirs: %s', async (answer, expected) => {
    await show(<Showing />);
    await begin(true);
    expect(alertText()).not.toContain('secret');
    expect([typed(), stored(), screens()]).toEqual([undefined, null, []]);
    // Who puts the question away has said neither.
    await pressBack();
    expect([typed(), alertText()]).toEqual([undefined, undefined]);
    // Their session has run out, and they sign in again.
    act(() => void store.dispatch(removeDraftsOfOthers('7')));

    await begin(false);
    await press(t(answer));
    expect(typed()).toBe(expected);
    act(() => QVActionSheet.hide());
    await begin(false);
    expect(alertText()).toBeUndefined();
  });

  test('keeps nobody from the doctor who is awaited on their other phone', async () => {
    network.answer(CURRENT, record('in_queue', { consultation_id: 6 }));
    await begin(true);
    expect(stored()?.id).toBe(6);
  });
});

test.each([
  ['yes', /A secret$/],
  ['no', /^$/],
] as const)(
  'who asks on a phone where a guest has asked the day before reads nothing until they say that it is theirs: %s',
  async (answer, expected) => {
    startWith({
      loggedUser: null,
      consultation: { medium: 'Chat', questionBody: 'A secret', screen: 'QVAuthLandingPage' },
    });
    store.dispatch(keepQuestion({ preQuestionBody: 'A secret', writtenAt: Date.now() - 20 * 3_600_000 }));
    await show(<Showing />);
    await act(() => takeUpQuestion());
    expect(screens()).toEqual([]);
    let starting: unknown;
    act(() => {
      starting = startConsultation(Next, { medium: 'Chat' });
    });
    await pass();
    expect([alertText(), screens()]).toEqual([t('isQuestionYours'), []]);
    await press(t(answer));
    await act(async () => void (await starting));
    expect(screens().at(-1)).toBe('QVConsultationForm');
    expect(typed() ?? '').toMatch(expected);
  },
);

test("a guest's question keeps its day until they go on with it", async () => {
  startWith({ loggedUser: null, consultation: null });
  store.dispatch(keepQuestion({ preQuestionBody: 'A cough', writtenAt: 1 }));
  const writtenAt = () => store.getState().drafts['doctorQuestion/']?.writtenAt;
  await show();
  await act(() => Next({ medium: 'Chat' }));
  expect(writtenAt()).toBe(1);
  await act(() => Next({ medium: 'Chat', questionBody: 'A cough' }));
  expect(writtenAt()).toBe(Date.now());
});

test('what was typed is there again, or kept for the next form', async () => {
  await start(draft, status(404));
  expect(typed()).toBe('Half a ques');
  await start(draft, record('in_queue'));
  expect([stored()?.id, typed()]).toEqual([5, 'Half a ques']);
});

test('the question of one that has lapsed loses nothing but the consultation', async () => {
  await start(asked, status(404));
  expect([typed(), stored()?.attachmentList, stored()?.id]).toEqual(['A cough', [11], undefined]);
});

test('who has waited in vain while the app was closed is told', async () => {
  network.answer('GET consultations/5', record('closed', { location: null }));
  await start(sent, status(404));
  expect([screens(), stored()]).toEqual([[], null]);
  expect(alertText()).toMatch(/ended before a doctor came/);
});

test('one that was left unsent before a restart goes from the list of the family too', async () => {
  storage.set('givenUp_5', true);
  network.answer('PUT consultations/5/cancel', { consultation_id: 5 });
  await start(null, record('pre_question'));
  expect(screens()).toEqual([]);
  expect(network.sent('DELETE consultations/5')).toHaveLength(1);
});

test('one that was left before a restart stays left, and its cancel is tried again', async () => {
  storage.set('givenUp_5', true);
  network.answer('PUT consultations/5/cancel', status(500), { consultation_id: 5 });
  network.answer('GET consultations/5', { status: 'in_progress' });
  await start(draft, record('in_progress', { service_provider: 'phone' }));
  expect([screens(), stored()?.id]).toEqual([FORM, undefined]);
  await pass(10_000);
  expect(network.sent('PUT consultations/5/cancel')).toHaveLength(2);
  expect(storage.getBoolean('givenUp_5')).toBeUndefined();
});
