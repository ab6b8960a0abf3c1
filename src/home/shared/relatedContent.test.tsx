/*
 * Checks which request the lists of similar articles and similar questions send, and what they
 * show of the answer. The articles are driven by a table of props, the questions by a list of
 * answer counts from which showQuestions builds the server's reply.
 */
import { screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';

import { Constants } from '#/core/settings/constants';
import { openScreens, pass, signIn, speak, tracked } from '#/testing/app';
import { network } from '#/testing/network';
import { press, show, showScreen } from '#/testing/screen';
import { QVSimilarArticlesComponent } from './QVSimilarArticlesComponent';
import { QVSimilarQuestionsComponent } from './QVSimilarQuestionsComponent';

const week = { pregnancyWeekTags: [{ tag_id: 8 }] };

// A pregnancy week with a tag moves the request from the search to the plain article list,
// filtered by that tag; an empty week object leaves it at the search. The waiting room form asks
// for 3 articles even where the caller's params say 6.
test.each<[ComponentProps<typeof QVSimilarArticlesComponent>, string, object]>([
  [
    { params: { keyword: 'flu' }, skip_id: 4 },
    'articles/search',
    { q: 'flu', elastic: 'true', 'per-page': '5', skip_id: '4' },
  ],
  [{ params: { keyword: '' }, pregnancyWeek: {} }, 'articles/search', { keyword: '', elastic: 'true' }],
  [
    { params: { 'per-page': 6 }, waitingRoomDesign: true },
    'articles/search',
    { elastic: 'true', 'per-page': '3' },
  ],
  [
    { params: { keyword: 'flu' }, pregnancyWeek: week, skip_id: 4 },
    'articles',
    { expand: 'articleTags,subCategory', 'filter[tag_id]': '8', 'per-page': '6', skip_id: '4' },
  ],
])('the articles for %j', async (props, path, query) => {
  network.answer(`GET ${path}`, [{ article_id: 1, title: 'The <b>flu</b>' }]);
  await show(<QVSimilarArticlesComponent {...props} />);
  expect(network.sent(`GET ${path}`)).toEqual([query]);
  expect(screen.getByText('The flu')).toBeTruthy();
});

const Page = () => <QVSimilarQuestionsComponent params={{ keywords: 'flu' }} />;

/**
 * Each number is the answer count of one question, and its place gives the id: the first question
 * is 1.
 */
async function showQuestions(counts: number[]) {
  speak('en');
  Constants.COUNTRY_CODE = 'JO';
  const answer = { location: { name: 'Dr Rana' } };
  network.answer(
    'GET questions/latest',
    counts.map((answers_count, id) => ({
      question_id: id + 1,
      date_added: '2024-01-01 10:00:00',
      active: 1,
      answer,
      answers_count,
    })),
  );
  await showScreen(Page);
  for (let frame = 0; frame < counts.length; frame += 1) await pass(20);
}

test('a skipped fifth question takes the prompt with it', async () => {
  // The fifth question has no answers and is left out, so five of six names remain. The first has
  // 3 answers: one doctor is named and "+2" stands for the others.
  await showQuestions([3, 1, 1, 1, 0, 1]);
  expect(network.sent('GET questions/latest')).toEqual([{ q: 'flu' }]);
  expect(screen.getAllByText('Dr Rana')).toHaveLength(5);
  expect(screen.getByText(/^.\+2. Answered this question$/)).toBeTruthy();
  expect(screen.queryByTestId('date_0')).toBeNull();
  expect(screen.queryByText('Enter Your Question')).toBeNull();
});

test('the prompt opens the form, also for a member whose profile has gaps', async () => {
  await signIn();
  // Here the question without answers is the first, so the fifth stays and the prompt with it.
  await showQuestions([0, 1, 1, 1, 1]);
  await press('Enter Your Question');
  await pass(250);
  expect(openScreens()).toEqual([{ name: 'QVAskFreeQuestion' }]);
  expect(tracked('Free Question Initiated')).toMatchObject([
    { 'Is Signedup': 'Yes', 'Is Profile Completed': false },
  ]);
});
