import { phrSections } from './phrSections';

const kinds = ['labs', 'surgery', 'disease', 'drugs', 'allergy', 'family_history_disease'];
const wife = {
  gender: 'female',
  marital_status: 'married',
  age: '16',
  enable_pregnancy: 1,
  phr_relation_type_id: 5,
} as const;

test.each([
  ['a married woman', wife, ['pregnancy', 'pregnancy_history']],
  ['one who is not the member', { ...wife, phr_relation_type_id: 3 }, ['pregnancy_history']],
  ['one without pregnancy pages', { ...wife, enable_pregnancy: 0 }, ['pregnancy_history']],
  ['one of 15', { ...wife, age: 15 }, []],
  ['a single woman', { ...wife, marital_status: 'single' }, []],
  ['a man', { ...wife, gender: 'male' }, []],
] as const)('%s', (_, person, more) => {
  expect(phrSections(person).map(({ key }) => key)).toEqual(['personalInfo', ...kinds, ...more]);
});

test.each([
  [5, 'phr_personalInfo', true],
  ['5', 'phr_personalInfo', true],
  [6, 'personaliformationNEW', false],
])('a person of relation %j', (phr_relation_type_id, title, isMe) => {
  const [first, second] = phrSections({ phr_relation_type_id });
  expect([first?.title, second?.isMe]).toEqual([title, isMe]);
});
