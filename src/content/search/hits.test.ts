/*
 * Checks the pure mapping from hits to rows and routes, without rendering. A table covers the
 * route for each type, and two further tests cover drugs and the fallback text of terms.
 */
import { hitContent, hitTarget, isDrawn } from './hits';

/**
 * The three ids differ, so an expected 1, 2 or 3 shows which field the route was built from.
 */
const hit = (_index: string) => ({ _index, objectID: '1', id: 1, article_id: 2, question_id: 3 });

// 'podcasts' matches no known index in this mapping and stands for the fallback to 'video'.
test.each([
  ['article-lists', false, 'QVArticleDetailsVC', { contentId: 2, contentType: 'article' }],
  ['news_articles', false, 'QVArticleDetailsVC', { contentId: 1, contentType: 'news' }],
  ['news_articles', true, 'QVArticleDetailsVC', { contentId: 2, contentType: 'news' }],
  ['podcasts', true, 'QVArticleDetailsVC', { contentId: 1, contentType: 'video' }],
  ['labs', true, 'QVLabDetailsVC', { labId: 1 }],
  ['terms', true, 'QVTermDetailsVC', { termId: 1 }],
  ['drugs', true, 'QVDrugDetailsVC', { drugId: 1 }],
  ['locations', true, 'QVDaleelDetails', { locationId: 1 }],
  ['questions', true, 'QVNewQuestionDetails', { questionId: 3 }],
])('a hit of %s (among all types: %s) opens %s', (index, isAll, name, params) => {
  expect(hitTarget(hit(index), isAll)).toEqual({ name, params });
});

test('a brand opens the drug that it contains, whose id is another', () => {
  expect(hitTarget({ ...hit('drugs'), drug: { id: 8 } }, true).params).toEqual({ drugId: 8 });
});

test('a drug needs its scientific name, and only the list of terms falls back on the long description', () => {
  // An empty `drug` object is enough to be drawn; its name is not checked.
  expect([hit('drugs'), { ...hit('drugs'), drug: {} }].map(isDrawn)).toEqual([false, true]);
  const term = { ...hit('terms'), description_ar: 'long' };
  expect([false, true].map((isAll) => hitContent(term, isAll).body)).toEqual(['long', '']);
});
