import { configureStore } from '@reduxjs/toolkit';
import { getMemberInfo } from '#/core/endpoints';
import { Constants } from '#/core/settings/constants';
import { loginUser, resetLoggedUser } from '#/core/store/actions';
import { rootReducer } from '#/core/store/reducer';
import { keyValue } from '#/platform/keyValue';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { init } from './init';

jest.mock('#/core/endpoints', () => ({
  getMemberInfo: jest.fn(),
  getNotification: async () => ({ code: 200, data: ['first', 'second'] }),
  getConsultationInbox: async () => ({ code: 200, responseHeaders: { 'x-pagination-total-count': '3' } }),
}));
jest.mock('#/core/analytics', () => ({ cleverTapLogin: jest.fn(), cleverTapProfileSet: jest.fn() }));
jest.mock('#/platform/badge', () => ({ setBadge: jest.fn() }));
jest.mock('#/ui/overlays/QVAlert', () => ({ QVAlert: { show: jest.fn() } }));

const answer = jest.mocked(getMemberInfo);

function storeWithMember() {
  const store = configureStore({ reducer: rootReducer });
  store.dispatch(loginUser({ userId: 1, name: 'Sara' }));
  return store;
}

test.each`
  code   | type         | isMember | isTold   | why
  ${200} | ${1}         | ${true}  | ${false} | ${'a patient'}
  ${200} | ${2}         | ${false} | ${true}  | ${'a doctor'}
  ${200} | ${3}         | ${false} | ${false} | ${'another type'}
  ${401} | ${undefined} | ${false} | ${false} | ${'a session that has ended'}
  ${704} | ${undefined} | ${false} | ${false} | ${'no session'}
  ${408} | ${undefined} | ${true}  | ${false} | ${'no network'}
  ${500} | ${undefined} | ${true}  | ${false} | ${'a broken server'}
`('$why: stays signed in $isMember', async ({ code, type, isMember, isTold }) => {
  const store = storeWithMember();
  answer.mockResolvedValue({ code, data: type && { member_type_id: type } });
  await store.dispatch(init());
  expect(store.getState().loggedUser !== null).toBe(isMember);
  expect(QVAlert.show).toHaveBeenCalledTimes(isTold ? 1 : 0);
});

test('hands out what the server knows now', async () => {
  const store = storeWithMember();
  const data = { member_id: 1, member_type_id: 1, name: 'Sara H.', phone: '962790000001', phone_verified: 1 };
  answer.mockResolvedValue({ code: 200, data: { ...data, myPhr: { phr_id: 7 } } } as never);
  await store.dispatch(init());
  await new Promise(setImmediate);
  expect(store.getState().loggedUser).toMatchObject({ userId: 1, name: 'Sara H.' });
  expect(store.getState().general).toMatchObject({
    notificationCenterCount: 2,
    unReadRecommendationsCount: 3,
  });
  expect(await keyValue.get('memberMobile')).toBe('{"phone_verified":1,"phone":"962790000001"}');
});

test('an answer without a member changes nothing', async () => {
  const store = storeWithMember();
  const before = store.getState();
  answer.mockResolvedValue({ code: 200, data: { message: 'Back soon', phrs: 0 } } as never);
  await store.dispatch(init());
  expect(store.getState()).toBe(before);
});

test.each([
  ['nobody', { code: 200, data: { member_id: 1, member_type_id: 1, name: 'Sara' } }, null],
  [
    'the next member',
    { code: 200, data: { member_id: 1, member_type_id: 1, name: 'Sara' } },
    { userId: 2, name: 'Lina' },
  ],
  ['the next member', { code: 401 }, { userId: 2, name: 'Lina' }],
])('an answer that comes after the member has left changes nothing for %s', async (_, late, next) => {
  const store = storeWithMember();
  answer.mockResolvedValue(late);
  const done = store.dispatch(init());
  store.dispatch(resetLoggedUser());
  if (next) store.dispatch(loginUser(next));
  const before = store.getState();
  await done;
  expect(store.getState()).toBe(before);
});

test('the pregnancy edition keeps the member and the younger children', async () => {
  jest.useFakeTimers({ now: new Date('2026-06-15T12:00:00'), doNotFake: ['setImmediate', 'nextTick'] });
  Constants.forcePregnancy = true;
  const store = storeWithMember();
  const phrs = [
    { phr_id: 1, phr_relation_type_id: 5 },
    { phr_id: 2, phr_relation_type_id: 6, date_of_birth: '2010-06-15' },
    { phr_id: 3, phr_relation_type_id: '6', date_of_birth: '2010-06-14' },
    { phr_id: 4, phr_relation_type_id: 6 },
    { phr_id: 5, phr_relation_type_id: 3, date_of_birth: '2020-01-01' },
  ];
  answer.mockResolvedValue({ code: 200, data: { member_id: 1, member_type_id: 1, phrs } });
  await store.dispatch(init());
  expect(store.getState().loggedUser?.phrs?.map(({ phr_id }) => phr_id)).toEqual([1, 2]);
  Constants.forcePregnancy = false;
  jest.useRealTimers();
});
