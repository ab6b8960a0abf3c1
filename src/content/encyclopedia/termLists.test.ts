import { Constants } from '#/core/settings/constants';
import { network } from '#/testing/network';
import { type ListQuery, readRows } from './termLists';

const query = (change: Partial<ListQuery>): ListQuery => ({
  kind: 'term',
  termTypeId: '1',
  keyword: '',
  letter: '',
  ...change,
});
const topics = (name: string) =>
  Object.fromEntries(['17', '13', '20', '74'].map((id, place) => [`${name}[${place}]`, id]));

afterEach(() => {
  Constants.forcePregnancy = false;
});

test.each<[string, boolean, Partial<ListQuery>, object]>([
  ['terms', false, { letter: 'ب' }, { 'filter[term_type_id]': '1', filter_letter: 'ب' }],
  ['terms', true, {}, { 'filter[term_type_id]': '1', ...topics('filter[sub_category_id]') }],
  ['terms', true, { termTypeId: '14' }, { 'filter[term_type_id]': '14' }],
  [
    'terms/search',
    true,
    { keyword: 'س', letter: 'ب' },
    { q: 'س', elastic: 'true', term_type_id: '1', ...topics('sub_category_id') },
  ],
  [
    'drug-commercials',
    true,
    { kind: 'commercial', termTypeId: 10, letter: 'A' },
    { ignoreServiceCategory: '1', letter: 'A' },
  ],
  ['drugs/search', false, { kind: 'drug', termTypeId: 10, keyword: 'a' }, { q: 'a', elastic: 'true' }],
])('asks %s (pregnancy edition: %s) for %j', async (path, isPregnancy, change, conditions) => {
  Constants.forcePregnancy = isPregnancy;
  network.answer(`GET ${path}`, []);
  await readRows(query(change), 100);
  expect(network.sent(`GET ${path}`)).toEqual([{ ...conditions, page: '3', 'per-page': '50' }]);
});

test('a found name loses its markup, and none of its numbers', async () => {
  network.answer('GET drug-commercials/search', [
    { id: 7, drug: { id: 9 }, name_ar: '<em>شراب</em> لوزن <5 كغ وعمر >2', name_en: '<b>Syrup</b> 2.5' },
  ]);
  const { data } = await readRows(query({ kind: 'commercial', keyword: 'شراب' }), 0);
  expect(data).toEqual([
    { kind: 'commercial', id: 7, name: 'شراب لوزن <5 كغ وعمر >2', name_en: 'Syrup 2.5' },
  ]);
});
