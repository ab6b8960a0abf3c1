import { act, screen } from '@testing-library/react-native';

import { events } from '#/core/events';
import { updateUserField } from '#/core/store/actions';
import { openScreens, pass, signIn, speak, store, tracked } from '#/testing/app';
import { after, network } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { fetchContent } from './contentRows';
import { QVContentArticleVideo } from './QVContentArticleVideo';

const type = (text: string) => fill('content_search_txt', text);
const idsIn = (query: object = {}) =>
  Object.entries(query).flatMap(([name, id]) => (name.startsWith('filter') ? [id] : []));

beforeEach(() => {
  for (const path of ['articles', 'articles/search', 'news/search', 'videos/search'])
    network.answer(`GET ${path}`, []);
});

test.each([
  [{}, 'main', []],
  [{ subCategoryId: 17 }, 'main', ['17']],
  [{ subCategories: ['2', '2', '3'], subCategoryId: [5] }, 'main', ['2', '3']],
  [{ subCategoryId: 5 }, 'pregnancy', ['17', '13', '20', '74']],
] as const)('%j in the %s edition filters by %j', async (params, edition, ids) => {
  speak('ar', edition);
  await showScreen(QVContentArticleVideo, JSON.parse(JSON.stringify(params)));
  await press('tab_medicalVideos');
  expect([...network.sent('GET articles'), ...network.sent('GET videos/search')].map(idsIn)).toEqual([
    ids,
    ids,
  ]);
});

test('the next page follows the rows that are held', async () => {
  await fetchContent('news', 'ab', [], 40);
  expect(network.sent('GET news/search')).toEqual([{ elastic: 'true', sort: '-date_added', page: '3' }]);
});

test('only the articles start from the keyword, unfiltered and unreported', async () => {
  network.answer('GET articles/search', [{ id: 4, title: '<em>Fever</em> at 38.5', image_url: 'img/4.png' }]);
  await showScreen(QVContentArticleVideo, { tabIndex: 1, keyword: 'fever', subCategoryId: 5 });
  expect(network.sent('GET news/search')[0]).not.toHaveProperty('q');
  await press('tab_articles_title');
  expect(network.sent('GET articles/search')).toEqual([
    { q: 'fever', page: '1', 'per-page': '10', elastic: 'true' },
  ]);
  expect(tracked('Searched')).toEqual([]);
  await press('Fever at 38.5');
  expect(openScreens().at(-1)?.params).toMatchObject({
    contentType: 'article',
    contentId: 4,
    image: 'https://www.example.com/img/4.png',
  });
});

test('a found news item opens with the topic in its short form, and without a made-up picture', async () => {
  const sub_category = { sub_category_id: 9, sub_category_name: 'Food' };
  network.answer('GET news/search', [{ id: 7, name_ar: 'Salt', sub_category }]);
  await showScreen(QVContentArticleVideo, { tabIndex: 1 });
  await press('Salt');
  expect(openScreens().at(-1)).toMatchObject({
    name: 'QVArticleDetailsVC',
    params: { contentType: 'news', contentId: 7, categoryId: 9, categoryName: 'Food', image: '' },
  });
});

test('a search takes the place of a list that is still loading', async () => {
  network.answer('GET articles', after(3000, [{ article_id: 1, title: 'Everything' }]));
  network.answer('GET articles/search', [{ id: 2, title: 'Salt' }]);
  await showScreen(QVContentArticleVideo);
  await type('sal');
  await pass(999);
  await type('salt');
  await pass(3000);
  expect(screen.getByText('Salt')).toBeTruthy();
  expect(screen.queryByText('Everything')).toBeNull();
  expect(tracked('Searched')).toMatchObject([{ Keyword: 'salt', Source: 'articles' }]);
});

test.each([
  [1, []],
  [2, [{ Keyword: 'sa', Source: 'videos' }]],
])('in tab %d, deleting the third letter runs %j', async (tabIndex, searches) => {
  await showScreen(QVContentArticleVideo, { tabIndex });
  await type('sal');
  await type('sa');
  await pass(1000);
  expect(tracked('Searched')).toMatchObject(searches);
});

test.each([
  [false, 3],
  [true, 2],
])('new interests and another member reload (from a message: %s)', async (fromNotification, requests) => {
  await signIn();
  await showScreen(QVContentArticleVideo, { fromNotification });
  act(() => events.emit('changeInterests'));
  await pass();
  act(() => void store.dispatch(updateUserField({ userId: 8 })));
  await pass();
  expect(network.sent('GET articles')).toHaveLength(requests);
});
