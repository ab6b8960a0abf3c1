import { signIn } from '#/testing/app';
import { network } from '#/testing/network';
import { readMember } from './readMember';

const relations = [
  { phr_relation_type_id: 3, name: 'Wife' },
  { phr_relation_type_id: 4, name: 'Husband' },
];

test.each([
  ['male', 'Wife'],
  ['female', 'Husband'],
  ['', 'Wife, Husband'],
])('a member of gender "%s" can add: %s', async (gender, names) => {
  await signIn({ gender: undefined });
  network.answer('GET members/current-info', { member_id: 7, gender, phrRelationTypes: relations });
  const { data } = await readMember();
  expect(data?.phrRelationTypes?.map(({ name }) => name).join(', ')).toBe(names);
});
