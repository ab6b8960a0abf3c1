import { act, screen } from '@testing-library/react-native';

import { goBack } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { logoutAction } from '#/core/session/session';
import { openScreens, pass, signIn, speak, startWith, store } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { alertText, fill, press, pressBack, show, showScreen } from '#/testing/screen';
import { QVAskFreeQuestion } from './QVAskFreeQuestion';
import { QVAutoCompleteView } from './QVAutoCompleteView';
import { showRefusal } from './refusals';

const amal = {
  member_id: 7,
  first_name: 'Amal',
  last_name: 'Zaidan',
  gender: 'female',
  email: 'amal@example.com',
  date_of_birth: '1990-01-01',
};
const written = {
  questionTitle: 'Cough',
  questionBody: 'For a week now',
  questionTags: [{ content_id: 4, tag_name: 'Fever' }],
  phr_id: 11,
};

const names = () => openScreens().map(({ name }) => name);
const waitingQuestion = () => store.getState().flow.freeQuestionFlow;

async function openForm(member: Member = {}) {
  await signIn(member);
  network.answer('GET members/current-info', { ...amal, ...member });
  await showScreen(QVAskFreeQuestion, written, { QVAutoCompleteView });
}

/** As the questionnaire does after its last step. It was opened for another person. */
async function choosePatient() {
  const { callback, phr_id } = Object(openScreens().at(-1)?.params);
  expect(phr_id).toBe(11);
  act(() => callback(jest.fn(), jest.fn(), 12));
  await pass();
}

beforeEach(() => speak('en'));

test('a question without likes goes out with its tags, and leaves nothing to send it again from', async () => {
  network.answer('GET phrs/12', { activeQuestions: [] });
  network.answer('POST questions', { question_id: 4 });
  network.answer('GET questions/latest', offline);
  network.answer('GET tags', [{ id: 9, tag_name: 'Cough at night' }]);
  await openForm();
  for (const _ of ['once', 'twice']) {
    await press('addTag');
    await fill('searchTextInput', 'COU');
    await pass(800);
    await press('auto_complete_0');
  }
  expect(network.sent('GET tags')[0]).toEqual({ 'filter[tag_name][like]': 'cou' });
  await press('Send');
  await choosePatient();
  const question = { question: 'For a week now', title: 'Cough', tags: [9, 4], update_question_id: '' };
  expect(network.sent('POST questions')).toEqual([
    { ...question, validation_only: true, support_html: true },
    { ...question, mediaIds: [], phr_id: 12 },
  ]);
  expect(names()).toEqual(['QVThanksPage']);
  expect(store.getState().flow.unsentQuestion).toBeUndefined();
});

test.each([
  { since: 'a restart', body: 'Since Monday' },
  { since: 'a logout', body: '' },
])('a question that was being written, after $since', async ({ since, body }) => {
  startWith({ flow: { unsentQuestion: { title: 'Cough', question_body: 'Since Monday', questionId: 6 } } });
  if (since === 'a logout') logoutAction(store.dispatch);
  await signIn();
  network.answer('GET members/current-info', amal);
  await showScreen(QVAskFreeQuestion, {});
  expect(screen.getByTestId('questionBody')).toHaveDisplayValue(body);
  expect(Boolean(screen.queryByText('Edit Question'))).toBe(body !== '');

  act(goBack);
  await pass();
  expect(store.getState().flow.unsentQuestion).toBeUndefined();
});

test('what was typed is there again after the arrow back, until it is sent or given up', async () => {
  await openForm();
  await fill('questionBody', 'For two weeks now');
  act(goBack);
  await pass();
  await showScreen(QVAskFreeQuestion, {});
  expect(screen.getByTestId('questionBody')).toHaveDisplayValue('For two weeks now');

  await pressBack();
  await press('Yes');
  expect(store.getState().flow.unsentQuestion).toBeUndefined();
});

test.each([
  ['is left', goBack, 'For two weeks now'],
  ["goes with its member's logout", () => logoutAction(store.dispatch), undefined],
])('a new question waits behind the changes of an older one, whose form %s', async (_, leave, kept) => {
  await openForm();
  await fill('questionBody', 'For two weeks now');
  act(goBack);
  await pass();
  await showScreen(QVAskFreeQuestion, { mode: 'edit', questionId: 6, questionTitle: 'Knee' });
  await fill('questionBody', 'It hurts on the stairs');
  act(leave);
  await show();
  expect(store.getState().flow.unsentQuestion?.question_body).toBe(kept);
});

test('nothing is sent for a member who has gone back from the questionnaire meanwhile', async () => {
  network.answer('POST questions', { question_id: 4 });
  network.answer('GET questions/latest', after(2000, []));
  await openForm();
  await press('Send');
  await choosePatient();
  act(goBack);
  await pass(2000);
  expect(network.sent('POST questions')).toHaveLength(1);
  expect(names()).toEqual(['QVAskFreeQuestion']);
});

test('in a paid country the question waits until its form is left', async () => {
  await openForm({ country: { country_id: 214 } });
  await press('Send');
  expect(names()).toEqual(['QVAskFreeQuestion', 'QVSubscriptionInfoVC']);
  await pressBack();
  expect(waitingQuestion()).toMatchObject({ title: 'Cough', tags: [{ id: 4, title: 'Fever' }] });
  await pressBack();
  expect(alertText()).toMatch(/didn't submit/);
  await press('Yes');
  expect([names(), waitingQuestion()]).toEqual([[], null]);
});

test('a missing gender must be chosen, and the question that came with the route is still there', async () => {
  network.answer('PUT members/7', amal);
  await openForm({ gender: '' });
  await press('Save');
  expect(network.sent('PUT members/7')).toEqual([]);
  await press('maleBtn');
  await press('Save');
  expect(network.sent('PUT members/7')).toMatchObject([
    { gender: 'male', first_name: 'Amal', date_of_birth: '1990-01-01' },
  ]);
  expect(screen.getByDisplayValue('For a week now')).toBeTruthy();
});

test.each([
  ['check', ['See الدليل-', 'الطبي'], /^Transfer the question\nPlease search/],
  ['final', ['See الدليل-الطبي'], /^See/],
  ['final', ['A subscription, or <a href="/الدليل-الطبي">'], /^Transfer the question\nPlease search/],
  ['final', ['<a href="/مصطلحات-طبية">'], /review the terms/],
  ['final', ['A subscription is needed'], /^Not subscribed/],
] as const)('a refusal at the %s that says %j', async (stage, messages, shown) => {
  await show();
  act(() => void showRefusal({ code: 422, data: messages.map((message) => ({ message })) }, stage, {}));
  expect(alertText()).toMatch(shown);
});
