import { getPhrList } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { updatePhrs } from '#/core/store/actions';
import type { AppStore } from '#/core/store/store';
import { getUpdateThePhrList } from './getUpdateThePhrList';

jest.mock('#/core/endpoints', () => ({ getPhrList: jest.fn() }));

const dispatch = jest.fn();
const persons = [{ phr_id: 1 }, { phr_id: 2 }];
const signIn = (userId: number | null) => {
  Constants.store = {
    dispatch,
    getState: () => ({ loggedUser: userId && { userId } }),
  } as unknown as AppStore;
};

beforeEach(() => {
  jest.useFakeTimers({ now: new Date(2026, 1, 28, 23, 30) });
  jest.mocked(getPhrList).mockResolvedValue({ code: 200, data: persons });
  signIn(7);
});

afterEach(() => {
  Constants.forcePregnancy = false;
});

test('the pregnancy edition asks for the member and the children until the day they are past 16', async () => {
  Constants.forcePregnancy = true;
  await getUpdateThePhrList();
  await getUpdateThePhrList({ customPayload: { 'per-page': 20 } });
  expect(getPhrList).toHaveBeenNthCalledWith(1, {
    expand: expect.stringContaining('phrLabs.phrLabResults'),
    'per-page': 50,
    'filter[or][0][and][0][date_of_birth][gte]': '2010-02-28',
    'filter[or][0][and][1][phr_relation_type_id][eq]': 6,
    'filter[or][1][phr_relation_type_id][eq]': 5,
  });
  expect(getPhrList).toHaveBeenNthCalledWith(2, { 'per-page': 20 });
});

test.each([
  ['the list', {}, 200, 7, true, true],
  ['a list only read', { getDataOnly: true }, 200, 7, false, true],
  ['a failure', {}, 500, 7, false, false],
  ['a list that comes after its member has left', {}, 200, null, false, true],
  ['a list that comes when another member has signed in', {}, 200, 8, false, true],
])('%s', async (_, options, code, memberThen, isStored, isHandedOver) => {
  jest.mocked(getPhrList).mockResolvedValue({ code, data: persons });
  const callback = jest.fn();
  const reading = getUpdateThePhrList({ ...options, callback });
  signIn(memberThen);
  expect((await reading)?.code).toBe(code);
  expect(dispatch.mock.calls).toEqual(isStored ? [[updatePhrs(persons)]] : []);
  expect(callback.mock.calls).toEqual(isHandedOver ? [[persons]] : []);
});
