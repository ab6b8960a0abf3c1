/*
 * Tests the question page as a whole, with the network replaced by set answers and time moved on
 * by hand. They cover thanks, the rating prompt, comments and private pictures. A test usually
 * sets what the server will say, opens the page, taps by label or test id, and then checks the
 * screen or the requests sent. Where a tap changes something on the server, the next reading of
 * the question is set beforehand, so that a reload agrees with the tap.
 */
import { act, screen } from '@testing-library/react-native';

import { thankAnswer } from '#/core/endpoints';
import { events } from '#/core/events';
import { navigate } from '#/core/navigation';
import { loginUser } from '#/core/store/actions';
import { keyValue } from '#/platform/storage/keyValue';
import { openScreens, pass, signIn, speak, startWith, store } from '#/testing/app';
import { after, network, status } from '#/testing/network';
import { alertText, fill, press, pressBack, showScreen } from '#/testing/screen';
import { QVNewQuestionDetails } from './QVNewQuestionDetails';
import { countOpening } from './ratingPrompts';

/**
 * The count is text here and a number in other tests, so both forms pass through the counting.
 */
const answer = { answer_id: 2, answer_body: 'Rest', thanksCount: '5', isThanked: false };
/**
 * Member 7 is the signed-in reader, which makes this a question of their own.
 */
const question = { question_id: 1, member_id: 7, answers: [answer] };
const comments = [{ comment_id: 41, comment_body: 'Since when?' }];

const isOnServer = (fields: object) => network.answer('GET questions/1', { ...question, ...fields });

async function open(fields: object = {}) {
  isOnServer(fields);
  // `myQuestionMode` leaves the similar questions out, so most tests need no answer for that
  // request.
  await showScreen(QVNewQuestionDetails, { questionId: 1, myQuestionMode: true });
}

beforeEach(async () => {
  speak('en');
  await signIn();
  // Keeps the rating prompt out of the tests that are not about it; `openAfter` removes the key
  // again.
  await keyValue.set('newRateAppState', 'Finished');
});

test('of two answers, each has its own thanks, and opens the profile of its own doctor', async () => {
  const doctors = [
    { location_id: 31, name_ar: 'Dr Hind' },
    { location_id: 32, name_ar: 'Dr Basel' },
  ];
  // The index becomes the id, so the answers are 0 and 1, and an id of 0 has to work like any
  // other.
  const answers = doctors.map((location, answer_id) => ({ ...answer, answer_id, location }));
  await open({ answers });
  network.answer('POST answers/1/thanks', {});
  isOnServer({ answers: answers.map((one) => ({ ...one, isThanked: one.answer_id === 1 })) });
  await press('thanks_1');
  expect(screen.getByTestId('thanks_1')).toHaveTextContent('UnThank');
  expect(screen.getByTestId('thanks_0')).not.toHaveTextContent('UnThank');
  await press('Dr Basel');
  expect(openScreens().at(-1)).toEqual({ name: 'QVDaleelDetails', params: { locationId: 32 } });
});

test('the rating is asked for at the second opening and at every fifth after it', async () => {
  const prompted: number[] = [];
  for (let opening = 1; opening <= 18; opening++) if (await countOpening()) prompted.push(opening);
  // Two, then steps of five: 2, 7, 12, 17. The loop runs to 18 to show that the opening after a
  // prompt stays quiet.
  expect(prompted).toEqual([2, 7, 12, 17]);
});

/** Somebody who has opened so many questions before. */
async function openAfter(counter: number) {
  await keyValue.remove('newRateAppState');
  // The opening that follows adds one, so a counter of 1 makes it the second, at which the rating
  // is due.
  await keyValue.set('RateAppO', JSON.stringify({ counter, enable: true }));
  await open({ questionComments: comments });
}
/**
 * `queryByText` gives null where `getByText` would throw, so the same helper serves for absent and
 * present.
 */
const rating = () => screen.queryByText('Please rate us');

test('the rating waits until a comment is sent and the reader is back', async () => {
  network.answer('POST question-comments', {});
  await openAfter(1);
  await fill('commentField', 'A week');
  await pass(1000);
  // The rating is due by now, but a comment has been started.
  expect(rating()).toBeNull();
  await press('Send');
  await press('OK');
  // Another screen now lies on top, and the prompt has to wait for the way back.
  act(() => navigate('QVDaleelDetails', { locationId: 31 }));
  await pass(1000);
  expect(rating()).toBeNull();
  await pressBack();
  await pass(1000);
  expect(rating()).toBeTruthy();
});

test.each([
  ['that is due for the reader of a second question', 1, []],
  ['for a thank whose answer is slow', 0, ['thanks_2']],
])('no rating %s covers a question of their own', async (_, counter, presses) => {
  // The thank takes 2000 ms and the test waits 3000, so it is taken while the ask page is already
  // open.
  network.answer('POST answers/2/thanks', after(2000, {}));
  network.answer('GET questions/latest', []);
  // With a counter of 0 this is the first opening, where no rating is due, so in that case only
  // the thank could bring one up.
  await openAfter(counter);
  for (const name of [...presses, 'Get your answer for free']) await press(name);
  await pass(3000);
  expect(openScreens().at(-1)).toMatchObject({ name: 'QVAskFreeQuestion' });
  expect(rating()).toBeNull();
});

test('the count follows what the server has taken, and a second tap on the way sends nothing', async () => {
  // Answers are used in turn: the first attempt to take the thanks back fails, the second
  // succeeds.
  network.answer('DELETE answers/2/un-thanks', status(500), status(204));
  network.answer('POST answers/2/thanks', after(2000, {}));
  const thanked = [{ ...answer, isThanked: true }];
  await open({ answers: thanked });
  await press('thanks_2');
  // After the failure the count is still 5.
  expect(screen.getByText('5 Found helpful')).toBeTruthy();
  // The thanks are now gone on the server too: 5 - 1 = 4.
  isOnServer({ answers: [{ ...answer, thanksCount: 4 }] });
  await press('thanks_2');
  expect(screen.getByText('4 Found helpful')).toBeTruthy();
  isOnServer({ answers: thanked });
  await press('thanks_2');
  // Comes while the first tap is still waiting for its 2000 ms, and must not send a request.
  await press('thanks_2');
  await pass(2000);
  expect(network.sent('POST answers/2/thanks')).toHaveLength(1);
  expect(screen.getByText('5 Found helpful')).toBeTruthy();
});

test('thanks that another phone has taken back are not shown as given', async () => {
  network.answer('POST answers/2/thanks', {});
  await open();
  isOnServer({ answers: [{ ...answer, thanksCount: 6, isThanked: true }] });
  await press('thanks_2');
  expect(screen.getByText('UnThank')).toBeTruthy();
  // The server now says not thanked, as if the thanks had been withdrawn elsewhere; `cameBack`
  // makes the page read it.
  isOnServer({});
  act(() => events.emit('cameBack'));
  await pass();
  expect(screen.queryByText('UnThank')).toBeNull();
});

test('a thank that is taken while the question loads counts once', async () => {
  const loaded = (isThanked: boolean, thanksCount: number) =>
    after(1000, { ...question, answers: [{ ...answer, isThanked, thanksCount }] });
  // Two readings, each a second late. The second already includes the thank, so adding one more on
  // top would show 7.
  network.answer('GET questions/1', loaded(false, 5), loaded(true, 6));
  network.answer('POST answers/2/thanks', {});
  await showScreen(QVNewQuestionDetails, { contentId: '1', myQuestionMode: true });
  // Called directly and not through the button, because the page is still loading and has no
  // button yet.
  thankAnswer({ answer_id: 2 });
  await pass(2000);
  expect(screen.getByText('UnThank')).toBeTruthy();
  expect(screen.getByText('6 Found helpful')).toBeTruthy();
});

test("a guest's thank waits for the sign-in, and stays one where the member has thanked before", async () => {
  network.answer('POST answers/2/thanks', {});
  startWith({ loggedUser: null });
  await open();
  await press('thanks_2');
  expect(openScreens().at(-1)?.name).toBe('QVAuthLandingPage');
  // Set after the guest's tap: the member about to sign in has thanked this answer before, so a
  // plain switch would send a DELETE.
  network.answer('GET questions/1', { ...question, answers: [{ ...answer, isThanked: true }] });
  // Completes the sign-in that the tap is waiting for.
  act(() => void store.dispatch(loginUser({ userId: 7 })));
  await pass();
  expect(network.operations()).not.toContain('DELETE answers/2/un-thanks');
  expect(network.sent('POST answers/2/thanks')).toHaveLength(1);
});

test.each([
  ['the asker, before any comment', {}],
  ['another member', { member_id: 8, questionComments: comments }],
])('there is no reply box for %s', async (_, fields) => {
  await open(fields);
  // Proves that the page has loaded, as the missing field would mean nothing on an empty screen.
  expect(screen.getByText('Rest')).toBeTruthy();
  expect(screen.queryByTestId('commentField')).toBeNull();
});

test('a blank comment is not sent, and a refused one stays in its field', async () => {
  network.answer('POST question-comments', status(422, [{ message: 'Not now' }]));
  await open({ questionComments: comments });
  await fill('commentField', '  ');
  await press('Send');
  expect(screen.getByText('This field is required')).toBeTruthy();
  await fill('commentField', 'A week');
  await press('Send');
  // Exactly one request, so the blank text was stopped before the network.
  expect(network.sent('POST question-comments')).toEqual([{ question_id: 1, comment_body: 'A week' }]);
  expect(alertText()).toBe('Not now');
  await press('OK');
  await pass(1000);
  // The field is looked up by its value, once the message is closed and a second has passed.
  expect(screen.getByDisplayValue('A week')).toBeTruthy();
});

// Pairs of flag and number of pictures expected: 0 shows the one picture, 1 hides it.
test.each([
  [0, 1],
  [1, 0],
])('with private_image %d, %d pictures show', async (private_image, shown) => {
  await open({ private_image, media: [{ qvo_media_id: 3, url: 'https://cdn.example.com/a.png' }] });
  expect(screen.queryAllByTestId('open_attachment_3')).toHaveLength(shown);
});
