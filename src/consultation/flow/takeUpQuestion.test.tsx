import { act } from '@testing-library/react-native';
import { useShowing } from '#/consultation/tracking/useShowing';
import { begunHere } from '#/core/session/begunHere';
import { keepQuestion, keptQuestion, removeDrafts } from '#/core/store/actions';
import { storage } from '#/platform/storage/fastStore';
import { openScreens, pass, signIn, startWith, store } from '#/testing/app';
import { type Answer, network, offline, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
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

async function start(consultation: object | null, current: Answer) {
  startWith({ consultation });
  store.dispatch(consultation === draft ? keepQuestion('Half a ques') : removeDrafts());
  network.answer(CURRENT, current);
  await show(<Showing />);
  await act(takeUpQuestion);
  await pass();
}

beforeEach(async () => {
  begunHere.add(5);
  await signIn({ canAccessService: true, phone_verified: true });
  network.answer('GET phrs/3', status(500));
});

test.each<[string, object | null, Answer, string[]]>([
  ['a draft, with nothing before it', draft, status(404), FORM],
  ['a draft, without a connection', draft, offline, FORM],
  ['a draft, and an older question that was never sent', draft, record('pre_question'), FORM],
  ['a question whose consultation has lapsed', asked, status(404), FORM],
  [
    'one that was begun here, and of which the phone keeps nothing else',
    null,
    record('pre_question'),
    [...FORM, 'QVConsultationPHRList', 'QVConsultationPreQ', 'QVConsultationPreview'],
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
