import { startWith } from '#/testing/app';
import { phrSections } from './phrSections';

const kinds = ['labs', 'surgery', 'disease', 'drugs', 'allergy', 'family_history_disease'];
const wife = {
  gender: 'female',
  marital_status: 'married',
  age: '16',
  enable_pregnancy: 1,
  phr_relation_type_id: 5,
} as const;

const widow = { ...wife, marital_status: 'widow', phrPregnancy: { status: 'active' } } as const;

test.each([
  ['a married woman', wife, ['pregnancy', 'pregnancy_history']],
  ['one who is not the member', { ...wife, phr_relation_type_id: 3 }, ['pregnancy_history']],
  ['one without pregnancy pages', { ...wife, enable_pregnancy: 0 }, ['pregnancy_history']],
  ['one of 15', { ...wife, age: 15 }, []],
  ['a single woman', { ...wife, marital_status: 'single' }, []],
  ['a widow who expects a child', widow, ['pregnancy', 'pregnancy_history']],
  ['a man', { ...wife, gender: 'male' }, []],
] as const)('%s', (_, person, more) => {
  expect(phrSections(person).map(({ key }) => key)).toEqual(['personalInfo', ...kinds, ...more]);
});

test('who is not married finds the pregnancy that she had', () => {
  startWith({ lastPregnancy: { id: 4, miscarriage: 1 } });
  expect(phrSections({ ...wife, marital_status: null }).at(-1)?.key).toBe('pregnancy_history');
});

test.each([
  [5, 'phr_personalInfo'],
  ['5', 'phr_personalInfo'],
  [6, 'personaliformationNEW'],
])('a person of relation %j', (phr_relation_type_id, title) => {
  expect(phrSections({ phr_relation_type_id })[0]?.title).toBe(title);
});
