import { signIn, speak, startWith, store } from '#/testing/app';
import { network, status } from '#/testing/network';
import { getUpdateThePhrList } from './getUpdateThePhrList';

const persons = [{ phr_id: 1 }, { phr_id: 2 }];

test('the pregnancy edition asks for the member and the children until the day they are past 16', async () => {
  speak('ar', 'pregnancy');
  jest.setSystemTime(new Date(2026, 1, 28, 23, 30));
  await signIn();
  network.answer('GET phrs', persons);
  await getUpdateThePhrList();
  await getUpdateThePhrList({ customPayload: { 'per-page': 20 } });
  const [standard, custom] = network.sent('GET phrs');
  expect(standard).toEqual({
    expand: expect.stringContaining('phrLabs.phrLabResults'),
    'per-page': '50',
    'filter[or][0][and][0][date_of_birth][gte]': '2010-02-28',
    'filter[or][0][and][1][phr_relation_type_id][eq]': '6',
    'filter[or][1][phr_relation_type_id][eq]': '5',
  });
  expect(custom).toEqual({ 'per-page': '20' });
});

test.each([
  ['the list', {}, 200, 7, true],
  ['a list only read', { getDataOnly: true }, 200, 7, false],
  ['a failure', {}, 500, 7, false],
  ['a list that comes after its member has left', {}, 200, null, false],
  ['a list that comes when another member has signed in', {}, 200, 8, false],
])('%s', async (_, options, code, memberThen, isStored) => {
  await signIn({ userId: 7 });
  network.answer('GET phrs', status(code, persons));
  const reading = getUpdateThePhrList(options);
  startWith({ loggedUser: memberThen ? { userId: memberThen } : null });
  expect((await reading)?.code).toBe(code);
  expect(store.getState().loggedUser?.phrs).toEqual(isStored ? persons : undefined);
});
