/*
 * Drives the browse screens as a member would, by presses, typing and navigation, against a
 * network with prepared answers. Most expectations are about the requests that result, which
 * lastAsked condenses into a short string. The shared setup answers both question lists and the
 * member's interests, and a test replaces an answer where it needs another.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { goBack, navigate } from '#/core/navigation';
import { openScreens, pass, signIn, speak } from '#/testing/app';
import { after, network } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVLatestQuestions } from './QVLatestQuestions';
import { QVNewSimilarQuestions } from './QVNewSimilarQuestions';
import { QVQuestionsListTags } from './QVQuestionsListTags';

/**
 * The id is the same for each body, so tests tell the answers apart by their text.
 */
const rows = (body: string) => [{ question_id: 1, body }];

/** The last list that was asked for, and its topics. */
function lastAsked(): string {
  const { operation, data = {} } =
    network.requests.findLast((sent) => sent.operation.includes('questions/')) ?? {};
  // The prefix also catches a list of topics that is spread over several entries. A request to
  // questions/similar with the topics 3 and 9 reads "similar 3 9"; with no request yet the result
  // is an empty string.
  const topics = Object.entries(data).filter(([name]) => name.startsWith('sub_category_id'));
  return [operation?.split('/')[1], ...topics.map(([, id]) => id)].join(' ');
}

beforeEach(() => {
  speak('en');
  network.answer('GET questions/{list}', rows('First'));
  network.answer('GET members/current-info', {
    member_id: 7,
    interests: [
      { sub_category_id: 3, name: 'Skin' },
      { sub_category_id: 9, name: 'Food' },
    ],
  });
});

// The first string is the request on opening, the others follow one press each. In the main
// edition the chip 9 replaces the interests 3 and 9 and still counts back on the first tab. The
// pregnancy edition uses the chip on the interests tab alone and otherwise falls back on its fixed
// topics, except under classification.
test.each([
  ['main', ['similar 3 9', 'latest', 'latest 3 9', 'latest 9', 'similar 9']],
  ['pregnancy', ['similar 17 13 20 74', 'latest', 'latest 17 13 20 74', 'latest 9', 'similar 17 13 20 74']],
] as const)('the tabs and chips of the %s edition', async (edition, expected) => {
  speak('ar', edition);
  await signIn();
  await showScreen(QVLatestQuestions);
  const asked = [lastAsked()];
  // The order matters: the chip "Food" exists only while the interests tab is selected.
  for (const control of ['questions_classification', 'questions_interests', 'Food', 'questions_all']) {
    await press(control);
    asked.push(lastAsked());
  }
  expect(asked).toEqual(expected);
});

test('a card tells whose question it is, not who has asked it', async () => {
  // The two differ in gender and in age, so the expected text can come from `phr` alone.
  const father = { gender: 'male', age: 74 };
  const asker = { gender: 'female', age: 36 };
  network.answer('GET questions/similar', [{ question_id: 1, body: 'First', phr: father, member: asker }]);
  await showScreen(QVLatestQuestions);
  expect(screen.getByText('Male 74 years')).toBeTruthy();
});

test('a notification limits the list until another tab is pressed, and the next one does so again', async () => {
  await showScreen(QVLatestQuestions, { redirectId: 5 });
  expect(lastAsked()).toBe('latest 5');
  await press('questions_all');
  expect(lastAsked()).toBe('similar');
  // The screen is already open, so this brings it new parameters.
  act(() => navigate('QVLatestQuestions', { redirectId: 6 }));
  await pass();
  expect(lastAsked()).toBe('latest 6');
  await press('questions_interests');
  // Nobody is signed in, so the interests tab leads to the landing page for signing in and the
  // list keeps its topic 6.
  expect([lastAsked(), openScreens().at(-1)?.name]).toEqual(['latest 6', 'QVAuthLandingPage']);
});

test('a search waits for three letters and a pause, and a late answer to an older one never shows', async () => {
  network.answer('GET questions/similar', ({ data }) => rows(`About ${data?.keyword}`));
  await showScreen(QVLatestQuestions);
  await fill('questionSearch_txt', 'fl');
  await pass(2000);
  // The one request is that of the opening: two letters send nothing, however long the pause.
  expect(network.sent('GET questions/similar')).toHaveLength(1);

  // The answer about flu takes 5000 ms, the one about fever comes at once. "fever" is typed 1000
  // ms after "flu", and the last wait of 6000 ms lets the older answer arrive second, when it must
  // not replace the newer rows.
  network.answer('GET questions/similar', after(5000, rows('About flu')), rows('About fever'));
  await fill('questionSearch_txt', 'flu');
  await pass(1000);
  await fill('questionSearch_txt', 'fever');
  await pass(6000);
  expect(network.sent('GET questions/similar').map((query) => query?.keyword)).toEqual(['', 'flu', 'fever']);
  expect(screen.getAllByText(/^About/)).toHaveLength(1);
  expect(screen.getByText('About fever')).toBeTruthy();
});

test('what others write is read again after a while, but for who has scrolled into it', async () => {
  const asked = () => network.sent('GET questions/similar').length;
  // Leaves the list for another screen and returns after the given time; the last pass lets a
  // possible reload finish.
  const lookAside = async (milliseconds: number) => {
    act(() => navigate('QVMyInterest'));
    await pass(milliseconds);
    act(goBack);
    await pass();
  };
  await showScreen(QVLatestQuestions);
  // An absence of 5000 ms brings no new request and one of 60,000 ms does. The event "cameBack"
  // reloads without a wait, until the list is scrolled down by 300.
  await lookAside(5000);
  expect(asked()).toBe(1);
  await lookAside(60_000);
  expect(asked()).toBe(2);
  act(() => events.emit('cameBack'));
  await pass();
  expect(asked()).toBe(3);
  fireEvent.scroll(screen.getByText('First'), { nativeEvent: { contentOffset: { x: 0, y: 300 } } });
  act(() => events.emit('cameBack'));
  await pass();
  expect(asked()).toBe(3);
});

test('a member whose interests are known waits for one list', async () => {
  // The interests are there from signing in, so the first request can already carry them and no
  // second one has to correct it.
  await signIn({
    interests: [3, 9].map((sub_category_id) => ({ sub_category_id, name: `${sub_category_id}` })),
  });
  await showScreen(QVLatestQuestions);
  expect(network.sent('GET questions/similar')).toHaveLength(1);
  expect(lastAsked()).toBe('similar 3 9');
});

test('a woman and a man have answered, each in the words for them', async () => {
  speak('ar');
  // The length of the word gives each row its own id: 6 for "female" and 4 for "male".
  const answeredBy = (gender: string) => ({ answer: { location: { gender } }, question_id: gender.length });
  network.answer('GET questions/similar', ['female', 'male'].map(answeredBy));
  await showScreen(QVLatestQuestions);
  const words = screen.getAllByText(/عن السؤال$/).map(({ props }) => props.children);
  expect(words).toEqual(['أجابت عن السؤال', 'أجاب عن السؤال']);
});

test('a tag is asked for without its quote marks', async () => {
  await showScreen(QVQuestionsListTags, { tagName: 'children’s "health"' });
  expect(network.sent('GET questions/latest')).toEqual([
    { tag: 'childrens health', skip_id: '', page: '1', 'per-page': '10' },
  ]);
});

test('similar questions that all lack an answer are no result', async () => {
  // The prepared row has neither a count nor an answer. The list is therefore not empty, and the
  // message comes from the footer, not from the empty view.
  await showScreen(QVNewSimilarQuestions);
  expect(screen.queryByText('First')).toBeNull();
  expect(screen.getByText('Sorry, there are no matching results')).toBeTruthy();
});
