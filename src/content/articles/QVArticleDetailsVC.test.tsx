import { screen } from '@testing-library/react-native';

import { openScreens, pass, tracked } from '#/testing/app';
import { network, offline, silence } from '#/testing/network';
import { press, pressBack, showScreen } from '#/testing/screen';
import { QVArticleDetailsVC } from './QVArticleDetailsVC';

const paragraphs = (count: number) =>
  Array.from({ length: count }, (_, place) => `<p>text ${place + 1}</p>`).join('');

async function read(item: object) {
  network.answer('GET articles/5', { title: 'Salt', ...item });
  await showScreen(QVArticleDetailsVC, { contentType: 'article', contentId: '5' });
  await pass(100);
}

/** The body's texts and banners from top to bottom. */
const order = () =>
  screen
    .queryAllByText(/^text \d|^If you have questions|^Calculate Now/)
    .map((text) => /text \d|If you|Calculate/.exec(JSON.stringify(text.children.map(wordsOf)))?.[0]);
const wordsOf = (node: ReturnType<typeof screen.getByText> | string): unknown =>
  typeof node === 'string' ? node : node.children.map(wordsOf);

beforeEach(() => {
  for (const path of ['articles/search', 'questions/latest', 'banners'])
    network.answer(`GET ${path}`, silence);
});

test('banners follow the second and fourth block, also after a change of the font', async () => {
  await read({ body: paragraphs(5), sub_category_id: 86 });
  const expected = ['text 1', 'text 2', 'If you', 'text 3', 'text 4', 'Calculate', 'text 5'];
  expect(order()).toEqual(expected);
  await press('A++');
  expect(order()).toEqual(expected);
  expect(network.sent('GET banners')).toEqual([]);
});

test('a list is one block, a table none, and no banner lands inside either', async () => {
  await read({
    body: `<table><tr><td><p>text 1</p></td><td><p>text 2</p></td></tr></table><p>text 3</p>
      <ul><li><p>text 4</p><ul><li>text 5</li></ul></li><li><p>text 6</p></li></ul><p>text 7</p>`,
    sub_category_id: 86,
  });
  expect(order()).toEqual(['text 1', 'text 2', 'text 3', 'text 4', 'text 5', 'text 6', 'If you', 'text 7']);
});

test.each([0, 3, 4, 6])('a body of %d blocks has one ad box', async (count) => {
  await read({ body: paragraphs(count), sub_category_id: 9, url: 'https://www.example.com/5' });
  expect(network.sent('GET banners')).toMatchObject([
    { zone_name: 'article_details_banner', contentMappingUrl: 'https://www.example.com/5' },
  ]);
  expect(screen.queryByRole('progressbar')).toBeNull();
});

test('a failed load can be tried again, and only the view that worked is reported', async () => {
  network.answer('GET news/8', offline, {
    title: 'Walk',
    bodyBrief: `<p>${'word '.repeat(250)}</p>`,
    view_count: 4,
  });
  await showScreen(QVArticleDetailsVC, { content_type: 'news', contentType: 'article', id: 8, contentId: 1 });
  expect(tracked('Content Type Viewed')).toEqual([]);
  await press('btn_connectionFailedRetry');
  expect(tracked('Content Type Viewed')).toMatchObject([
    { 'Content Type': 'News', 'Content Type ID': 8, 'Content Reading Time': 2, 'Content View Count': 4 },
  ]);
});

test('tags that name a term, the topic and the author lead on', async () => {
  await read({
    sub_category_id: 9,
    subCategory: { name: 'Food' },
    articleTags: [
      { tag_name: 'Advice', content_id: '' },
      { tag_name: 'Anaemia', content_id: '20' },
    ],
    location: { location_id: 3, name: 'Dr Rana' },
  });
  expect(screen.queryByText('Advice')).toBeNull();
  for (const [name, opened] of [
    ['Anaemia', { name: 'QVTermDetailsVC', params: { termId: '20' } }],
    ['article_topic', { name: 'QVContentArticleVideo', params: { subCategoryId: [9] } }],
    ['article_author', { name: 'QVDaleelDetails', params: { locationId: 3 } }],
  ] as const) {
    await press(name);
    expect(openScreens().at(-1)).toMatchObject(opened);
    await pressBack();
  }
});
