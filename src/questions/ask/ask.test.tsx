/*
 * Drives the whole way of a question, from the form to the thanks page, through rendered screens
 * and prepared network answers. The tests look at the requests that went out, the screens left
 * open, the kept drafts and the alerts. The questionnaire's own steps are not walked through:
 * `choosePatient` takes its part by calling the callback in its route params. Time is moved on
 * with `pass`, which lets a test act while a request is still under way.
 */
import { act, screen } from '@testing-library/react-native';

import { goBack, navigate } from '#/core/navigation';
import type { Member } from '#/core/records/member';
import { updateQuestionImagesCount } from '#/core/store/actions';
import { reverse, t } from '#/core/text/translate';
import { mediaPicker } from '#/platform/media/mediaPicker';
import { permissions } from '#/platform/permissions';
import { goHome } from '#/subscriptions/shared/goHome';
import { openScreens, pass, signIn, speak, store } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { alertText, fill, press, pressBack, show, showScreen } from '#/testing/screen';
import type { AskParams } from './askParams';
import { QVAskFreeQuestion } from './QVAskFreeQuestion';
import { QVAutoCompleteView } from './QVAutoCompleteView';
import { showRefusal } from './refusals';

/**
 * Complete on purpose: a test blanks the one detail it wants the member to be asked for.
 */
const amal = {
  member_id: 7,
  first_name: 'Amal',
  last_name: 'Zaidan',
  gender: 'female',
  email: 'amal@example.com',
  date_of_birth: '1990-01-01',
};
/**
 * Person 11 differs from the 12 that `choosePatient` picks, so a request with 12 proves that the
 * choice counts and not the route.
 */
const written = {
  questionTitle: 'Cough',
  questionBody: 'For a week now',
  questionTags: [{ content_id: 4, tag_name: 'Fever' }],
  phr_id: 11,
};

const names = () => openScreens().map(({ name }) => name);
/**
 * What `keepForPlan` has stored; undefined when no question waits for a plan.
 */
const waitingQuestion = () => store.getState().flow.afterPlan;

/**
 * The overrides go into the signed-in member and into the server's answer alike, so loading the
 * member again can't fill in a detail the test left out.
 */
async function openForm(member: Member = {}, params: AskParams = written) {
  await signIn(member);
  network.answer('GET members/current-info', { ...amal, ...member });
  await showScreen(QVAskFreeQuestion, params, { QVAutoCompleteView });
}

/** As the questionnaire does after its last step. It was opened for another person. */
async function choosePatient() {
  // `Object` turns missing params into an empty object, so a questionnaire that didn't open fails
  // at the expectation below. That expectation also ties this helper to forms opened for person
  // 11.
  const { callback, phr_id } = Object(openScreens().at(-1)?.params);
  expect(phr_id).toBe(11);
  act(() => void callback(12));
  await pass();
}

// The tests find buttons by their English labels, such as 'Send' and 'Save'.
beforeEach(() => speak('en'));

test('a question without likes goes out with its tags, and leaves nothing to send it again from', async () => {
  network.answer('GET phrs/12', { activeQuestions: [] });
  network.answer('POST questions', { question_id: 4 });
  // A failed search for similar questions must not hold the question up: `offerSimilarOrAsk` sends
  // it at once.
  network.answer('GET questions/latest', offline);
  network.answer('GET tags', [{ id: 9, tag_name: 'Cough at night' }]);
  await openForm();
  // The same tag is picked twice. The second pick adds nothing, which is why [9, 4] is expected
  // below and not [9, 9, 4].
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
  // The first request is the check, without pictures or person. The second is the question itself,
  // without `validation_only`.
  expect(network.sent('POST questions')).toEqual([
    { ...question, validation_only: true, support_html: true },
    { ...question, mediaIds: [], phr_id: 12 },
  ]);
  // The form and the questionnaire are gone from the routes, so going back can't reach either of
  // them.
  expect(names()).toEqual(['QVThanksPage']);
  expect(store.getState().drafts).toEqual({});
});

// The drafts are kept under "Cough/11" and "6/", so writing in the second leaves the first as it
// was.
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
  network.answer('POST questions', {});
  await openForm({}, {});
  await fill('questionTitle', 'Knee');
  await fill('questionBody', 'It hurts');
  await press('Send');
  // Reports the person without finishing the questionnaire, so the choice reaches the draft and
  // nothing is sent.
  act(() => Object(openScreens().at(-1)?.params).onPatient(12));
  await pressBack();
  // A restart, too.
  screen.unmount();
  await showScreen(QVAskFreeQuestion, {});
  await press('Send');
  expect(openScreens().at(-1)?.params).toMatchObject({ phr_id: 12 });
  screen.unmount();

  // This form's subject is "/13" and the earlier one's is "/", so it opens empty.
  await showScreen(QVAskFreeQuestion, { phr_id: 13 });
  expect(screen.getByTestId('questionBody')).toHaveDisplayValue('');
});

test('what was dictated at length is never sent without its end', async () => {
  network.answer('POST questions', {});
  await openForm();
  // Eight times 24 characters and 22 more make 214, above the 175 of a member without a
  // subscription. The last words are the ones a silent cut would lose.
  await fill('questionBody', `${'It hurts on the stairs. '.repeat(8)}And now the lips swell`);
  expect(screen.getByTestId('questionBody').props.maxLength).toBeGreaterThan(2000);
  await press('Send');
  expect(screen.getByText(t('questionTooLong'))).toBeOnTheScreen();
  expect(network.sent('POST questions')).toEqual([]);
});

test('a rejected question keeps its picture, and waits for one that is still on its way', async () => {
  jest.spyOn(permissions, 'ask').mockResolvedValue(true);
  jest.spyOn(mediaPicker, 'choosePhoto').mockResolvedValue({ path: '/b.jpg', mime: 'image/jpeg' });
  // The upload takes five seconds, and no question may be posted before it ends.
  network.answer('POST media/upload', after(5000, { qvo_media_id: 2, url: '/b.jpg' }));
  network.answer('POST questions', { question_id: 6 });
  network.answer('GET questions/latest', offline);
  await openForm({}, { ...written, questionId: 6, media: [{ qvo_media_id: 1, url: '/a.jpg', name: 'a' }] });
  act(() => void store.dispatch(updateQuestionImagesCount(2)));
  await press('upload_file');
  await press(t('chooseFromGallery'));
  await press('Send');
  expect(network.sent('POST questions')).toEqual([]);
  await pass(5000);
  await choosePatient();
  // Index 1 is the question after its check. Picture 1 came with the route and 2 from the upload.
  expect(network.sent('POST questions')[1]).toMatchObject({ update_question_id: 6, mediaIds: [1, 2] });
});

test('who has gone on to something else is thanked by a notice, which closes nothing', async () => {
  network.answer('GET phrs/12', { activeQuestions: [] });
  // The answers are used in turn: the check returns at once and the question itself takes 20
  // seconds.
  network.answer('POST questions', {}, after(20_000, { question_id: 4 }));
  network.answer('GET questions/latest', offline);
  await openForm();
  await press('Send');
  await choosePatient();
  act(() => navigate('QVPHRFamilyList'));
  await pass(20_000);
  // The screens of the question were closed underneath, and the one the member went on to stays on
  // top. No thanks page is opened over it.
  expect(names()).toEqual(['QVPHRFamilyList']);
  expect(screen.getByText('Your question was sent successfully')).toBeTruthy();
});

test('a question on its way can be left, is not called unsent, and is not sent again', async () => {
  network.answer('GET phrs/12', { activeQuestions: [] });
  network.answer('POST questions', {}, after(20_000, { question_id: 4 }));
  network.answer('GET questions/latest', offline);
  await openForm();
  await fill('questionBody', 'For two weeks now');
  await press('Send');
  await choosePatient();
  act(goBack);
  // The form's own `ask` is still running, so this press must not start another check.
  await press('Send');
  await pressBack();
  act(() => navigate('QVAskFreeQuestion', written));
  await pass();
  await pressBack();
  expect([names(), alertText()]).toEqual([[], undefined]);
  await pass(20_000);
  // One check and one question, although Send was pressed twice and the form was opened again.
  expect(network.sent('POST questions')).toHaveLength(2);
  expect(store.getState().drafts).toEqual({});
});

test('nothing is sent for a member who has gone back from the questionnaire meanwhile', async () => {
  network.answer('POST questions', { question_id: 4 });
  // The slow search leaves two seconds in which to go back. `offerSimilarOrAsk` then finds another
  // screen than the questionnaire on top and stops, so the check remains the one request.
  network.answer('GET questions/latest', after(2000, []));
  await openForm();
  await press('Send');
  await choosePatient();
  act(goBack);
  await pass(2000);
  expect(network.sent('POST questions')).toHaveLength(1);
  expect(names()).toEqual(['QVAskFreeQuestion']);
});

test('in a paid country the form says so first, and the question waits until it is given up', async () => {
  await openForm({ country: { country_id: 214 } });
  expect(screen.getByText(t('questionNeedsPlan'))).toBeVisible();
  await fill('questionBody', 'For two weeks now');
  await press('Send');
  expect(names()).toEqual(['QVAskFreeQuestion', 'QVSubscriptionInfoVC']);
  // As after a bill that will be paid tomorrow.
  await act(goHome);
  // All screens are closed, but the draft is begun, so the question still waits for its plan.
  expect([names(), waitingQuestion()]).toMatchObject([[], { name: 'QVAskFreeQuestion' }]);

  await showScreen(QVAskFreeQuestion, written);
  await pressBack();
  // With the draft discarded nothing is begun any more, and closing the form takes the waiting
  // question out of the store.
  await press(t('draftDiscard'));
  expect([names(), waitingQuestion()]).toEqual([[], undefined]);
});

test('whoever asks for a baby can’t enter its birth date as their own', async () => {
  await openForm({ date_of_birth: '' });
  await press(reverse(t('birthday')));
  expect(screen.getByTestId('save_date')).toBeVisible();
});

test('a missing gender must be chosen, and the question that came with the route is still there', async () => {
  network.answer('PUT members/7', amal);
  await openForm({ gender: '' });
  await press('Save');
  // The first Save, without a gender, must not reach the server.
  expect(network.sent('PUT members/7')).toEqual([]);
  await press('maleBtn');
  await press('Save');
  expect(network.sent('PUT members/7')).toMatchObject([
    { gender: 'male', first_name: 'Amal', date_of_birth: '1990-01-01' },
  ]);
  expect(screen.getByDisplayValue('For a week now')).toBeTruthy();
});

// At the check the path is recognised even as plain text split over two messages. In the final
// answer it counts inside a link, and the same words without one are shown as they came.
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
