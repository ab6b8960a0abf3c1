import { act, screen } from '@testing-library/react-native';

import { goBack, navigate, popToTop } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { keepDraft, keepQuestion, keptQuestion, updateQuestionImagesCount } from '#/core/store/actions';
import { reverse, t } from '#/core/text/translate';
import { namedDay } from '#/core/utils/dates';
import { recallConfirmed } from '#/home/shared/confirmed';
import { mediaPicker } from '#/platform/media/mediaPicker';
import { permissions } from '#/platform/permissions';
import { leavesAnswers, noteAnswers } from '#/questionnaires/shared/answersGiven';
import { goHome } from '#/subscriptions/shared/goHome';
import { openScreens, pass, signIn, speak, startWith, store } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { alertText, fill, press, pressBack, show, showScreen } from '#/testing/screen';
import type { AskParams } from './askParams';
import { QVAskFreeQuestion } from './QVAskFreeQuestion';
import { QVAutoCompleteView } from './QVAutoCompleteView';
import { QVSimilarQuestions } from './QVSimilarQuestions';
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
const waitingQuestion = () => store.getState().flow.afterPlan;

async function openForm(member: Member = {}, params: AskParams = written) {
  await signIn(member);
  network.answer('GET members/current-info', { ...amal, ...member });
  await showScreen(QVAskFreeQuestion, params, { QVAutoCompleteView });
}

/** As the questionnaire does after its last step. It was opened for another person. */
async function choosePatient() {
  const { callback, phr_id } = Object(openScreens().at(-1)?.params);
  expect(phr_id).toBe(11);
  act(() => void callback(12));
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
  noteAnswers({ phr_id: 12 }, { weight: 60 });
  await choosePatient();
  const question = { question: 'For a week now', title: 'Cough', tags: [9, 4], update_question_id: '' };
  expect(network.sent('POST questions')).toEqual([
    { ...question, validation_only: true, support_html: true },
    { ...question, mediaIds: [], phr_id: 12 },
  ]);
  expect(names()).toEqual(['QVThanksPage']);
  expect(openScreens()[0]?.params).toMatchObject({
    info: { subTitle: expect.stringMatching(/5 days\n.*chest pain/) },
  });
  await pass(1000);
  expect(store.getState().drafts).toEqual({});
  // Who asks for somebody else next isn't asked whose the answers were.
  expect(await leavesAnswers(13)).toBe(true);
  // Nor some hours after a question that was called off.
  noteAnswers({ phr_id: 12 }, { weight: 60 });
  jest.setSystemTime(Date.now() + 5 * 3_600_000);
  expect(await leavesAnswers(13)).toBe(true);
  // Last week's, about a child.
  act(() => void store.dispatch(keepQuestion({ preQuestionBody: 'He has a rash' })));
  const [now] = Object(openScreens().at(-1)?.params).actions;
  act(() => now.onPress());
  await press('alert_action_0');
  expect(keptQuestion(store.getState())?.preQuestionBody).toBe(question.question);
});

test('a new question waits behind the changes of an older one', async () => {
  await openForm();
  await fill('questionBody', 'For two weeks now');
  screen.unmount();
  const older = { questionId: 6, questionTitle: 'Knee' };
  await showScreen(QVAskFreeQuestion, older);
  await fill('questionBody', 'It hurts on the stairs');
  screen.unmount();
  await showScreen(QVAskFreeQuestion, written);
  expect(screen.getByTestId('questionBody')).toHaveDisplayValue('For two weeks now');
});

test('a question stays about the person who was chosen, and one from another page is about theirs', async () => {
  const [father, daughter] = [
    { phr_id: 12, name: 'Sami' },
    { phr_id: 13, name: 'Rana' },
  ];
  network.answer('POST questions', {});
  await openForm({ phrs: [father, daughter] }, {});
  await fill('questionTitle', 'Knee');
  await fill('questionBody', 'It hurts on the stairs');
  await press('Send');
  act(() => Object(openScreens().at(-1)?.params).onPatient(12));
  await pressBack();
  // A restart, too.
  screen.unmount();
  await showScreen(QVAskFreeQuestion, {});
  expect(screen.getByTestId('whose')).toHaveTextContent('Sami');
  await press('Send');
  expect(openScreens().at(-1)?.params).toMatchObject({ phr_id: 12 });
  await pressBack();
  // Another question, dictated over it.
  await fill('questionBody', 'My daughter has had a fever since the morning');
  await press('Send');
  expect(openScreens().at(-1)?.params).toMatchObject({ phr_id: undefined });
  screen.unmount();

  await showScreen(QVAskFreeQuestion, { phr_id: 13 });
  expect(screen.getByTestId('whose')).toHaveTextContent('Rana');
  expect(screen.getByTestId('questionBody')).toHaveDisplayValue('');
});

test('what was dictated at length is never sent without its end', async () => {
  network.answer('POST questions', {});
  await openForm();
  const dictated = `${'It hurts on the stairs. '.repeat(8)}And now the lips swell`;
  await fill('questionBody', dictated);
  expect(screen.getByTestId('questionBody').props.maxLength).toBeGreaterThan(2000);
  await press('Send');
  expect(screen.getByText(t('questionTooLong'))).toBeOnTheScreen();
  expect(network.sent('POST questions')).toEqual([]);
});

test('who asks in two words is advised to say more, and may still send it', async () => {
  network.answer('POST questions', {});
  await openForm();
  await fill('questionTitle', 'Knee');
  await fill('questionBody', 'It hurts');
  await press('Send');
  await press('Add details');
  expect(network.sent('POST questions')).toEqual([]);
  await press('Send');
  await press('Send the question');
  expect(openScreens().at(-1)?.name).toBe('QVPHRQuestions');
});

test.each([
  ['اتصلوا بي على ٠٧٧٠١٢٣٤٥٦٧ مساء', true],
  ['Call my son, +964 770 123-4567 please', true],
  ['Since 01-12-2026 it was 120 80, then 135 90, with 1500 mg', false],
])('who writes "%s" is told that everybody reads the number: %s', async (body, isTold) => {
  network.answer('POST questions', {});
  await openForm();
  await fill('questionBody', body);
  await press('Send');
  if (isTold) {
    expect(alertText()).toContain(t('numberSeenByAll'));
    await press(t('change'));
    expect(network.sent('POST questions')).toEqual([]);
    await press('Send');
    await press('alert_action_1');
  }
  expect(openScreens().at(-1)?.name).toBe('QVPHRQuestions');
});

test('a rejected question keeps its picture, and waits for one that is still on its way', async () => {
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  jest.spyOn(mediaPicker, 'choosePhoto').mockResolvedValue({ path: '/b.jpg', mime: 'image/jpeg' });
  network.answer('POST media/upload', after(5000, { qvo_media_id: 2, url: '/b.jpg' }));
  network.answer('GET phrs/12', { activeQuestions: [] });
  network.answer('POST questions', { question_id: 6 });
  network.answer('GET questions/6', { question_id: 6, answers: [] });
  network.answer('GET questions/latest', offline);
  await openForm({}, { ...written, questionId: 6, media: [{ qvo_media_id: 1, url: '/a.jpg', name: 'a' }] });
  act(() => void store.dispatch(updateQuestionImagesCount(2)));
  await press('upload_file');
  await press(t('chooseFromGallery'));
  await press('Send');
  expect(network.sent('POST questions')).toEqual([]);
  await pass(5000);
  await choosePatient();
  expect(network.sent('POST questions')[1]).toMatchObject({ update_question_id: 6, mediaIds: [1, 2] });
});

test('a question that was rewritten on another phone and answered keeps its answer, and shows it', async () => {
  network.answer('POST questions', {});
  network.answer('GET questions/6', { question_id: 6, answers: [{ answer_id: 2 }] });
  network.answer('GET questions/latest', offline);
  await openForm({}, { ...written, questionId: 6 });
  await press('Send');
  await choosePatient();
  expect(network.sent('POST questions')).toMatchObject([{ validation_only: true }]);
  expect(openScreens()).toMatchObject([{ name: 'QVNewQuestionDetails', params: { questionId: 6 } }]);
  expect(screen.getByText('Your question has been answered')).toBeTruthy();
});

test('who has gone on to something else is thanked by a notice, which closes nothing', async () => {
  network.answer('GET phrs/12', { activeQuestions: [] });
  network.answer('POST questions', {}, after(20_000, { question_id: 4 }));
  network.answer('GET questions/latest', offline);
  await openForm();
  await press('Send');
  await choosePatient();
  act(() => navigate('QVPHRFamilyList'));
  await pass(20_000);
  expect(names()).toEqual(['QVPHRFamilyList']);
  expect(screen.getByText('Your question was sent successfully')).toBeTruthy();
});

test('a question on its way can be left, is not called unsent, and is not sent again', async () => {
  network.answer('GET phrs/12', { activeQuestions: [] });
  network.answer('POST questions', {}, after(20_000, { question_id: 4 }));
  network.answer('GET questions/latest', offline);
  await openForm();
  // It was first written for a doctor of a plan, where none is sold.
  const content = { preQuestionBody: written.questionBody };
  store.dispatch(keepDraft({ key: 'doctorQuestion/', content, writtenAt: Date.now() }));
  await fill('questionBody', 'For two weeks now');
  await press('Send');
  await choosePatient();
  act(goBack);
  await press('Send');
  await pressBack();
  act(() => navigate('QVAskFreeQuestion', written));
  await pass();
  await pressBack();
  expect([names(), alertText()]).toEqual([[], undefined]);
  await pass(20_000);
  expect(network.sent('POST questions')).toHaveLength(2);
  expect(store.getState().drafts).toEqual({});
});

test('a similar question names the child whom it is about, and not the mother who has asked', async () => {
  const [phr, member] = [{ age: 4 }, { age: 41 }];
  const data = [{ question_id: 8, phr, member }];
  const submission = { question: 'Cough', title: '', tags: [], update_question_id: '', phr_id: 11, form: {} };
  await showScreen(QVSimilarQuestions, { ...submission, data, ask: jest.fn() });
  expect(screen.getByTestId('question_8')).toHaveTextContent(/4 years/);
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

test.each([
  ['the app was closed, reads at the next start that it is not sent', false, /not been sent/],
  ['they went back to its form, knows it', true, undefined],
])('who has pressed "Send" and never came to the end, since %s', async (_, returns, told) => {
  network.answer('POST questions', {});
  await openForm({}, {});
  await fill('questionTitle', 'Knee');
  await fill('questionBody', 'It hurts on the stairs');
  await press('Send');
  if (returns) act(goBack);
  await pass(60_000);
  act(popToTop);
  startWith(JSON.parse(JSON.stringify({ drafts: store.getState().drafts })));
  recallConfirmed();
  await pass(8000);
  expect(alertText()).toEqual(told && expect.stringMatching(told));
  if (!told) return;
  await press('alert_action_0');
  expect(openScreens()).toEqual([{ name: 'QVAskFreeQuestion', params: {} }]);
});

test.each([
  ['with that day', 'It hurts since yesterday', true],
  ['whole, where there is no room for the day', `It hurts since yesterday${' and more'.repeat(16)}`, false],
])('a question that was written on an earlier day goes out %s', async (_, question, hasDay) => {
  network.answer('POST questions', {});
  const writtenAt = Date.now() - 3 * 86_400_000;
  const content = { title: 'Knee', question, phr_id: 11 };
  store.dispatch(keepDraft({ key: 'freeQuestion//', content, writtenAt }));
  await openForm({}, {});
  const dated = `${namedDay(writtenAt)}: ${question}`;
  expect(screen.getByTestId('questionBody')).toHaveDisplayValue(dated);
  await press('Send');
  expect(network.sent('POST questions')).toMatchObject([{ question: hasDay ? dated : question }]);
});

test('in a paid country the form says so first, and the question waits until it is given up', async () => {
  await openForm({ country: { country_id: 214 } });
  expect(screen.getByText(t('questionNeedsPlan'))).toBeVisible();
  await fill('questionBody', 'For two weeks now');
  await press('Send');
  expect(names()).toEqual(['QVAskFreeQuestion', 'QVSubscriptionInfoVC']);
  // As after a bill that will be paid tomorrow.
  await act(goHome);
  expect([names(), waitingQuestion()]).toMatchObject([[], { name: 'QVAskFreeQuestion' }]);

  // It was said to be kept: nobody is asked whether to throw it away.
  for (const [question, waits] of [
    ['For three weeks now', true],
    [written.questionBody, false],
  ] as const) {
    await showScreen(QVAskFreeQuestion, written);
    await fill('questionBody', question);
    await pressBack();
    expect([names(), alertText(), waitingQuestion() !== undefined]).toEqual([[], undefined, waits]);
  }
});

test('whoever asks for a baby can’t enter its birth date as their own', async () => {
  await openForm({ date_of_birth: '' });
  await press(reverse(t('birthday')));
  expect(screen.getByTestId('save_date')).toBeVisible();
  expect(screen.queryByTestId('btn_today')).toBeNull();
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

test('whose account holds the record of a patient keeps it apart from their own, and asks', async () => {
  network.answer('PUT members/7', amal);
  await openForm({ first_name: '', last_name: '', gender: 'male', myPhr: { having_drug: 'yes' } });
  await fill(reverse(t('firstName')), 'Rima');
  await fill(reverse(t('lastName')), 'Haddad');
  await press('femaleBtn');
  await press('Save');
  await press(t('yesAnotherPerson'));
  expect(network.sent('PUT members/7')).toEqual([{ email: 'amal@example.com' }]);
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVAddEditPHRPerson',
    params: { phr: { name: 'Rima Haddad', gender: 'female' } },
  });
  expect(screen.getByDisplayValue('For a week now', { includeHiddenElements: true })).toBeTruthy();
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
