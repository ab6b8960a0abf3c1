import { act } from '@testing-library/react-native';
import type { PhrPerson } from '#/core/records/health';
import type { Pregnancy } from '#/core/records/pregnancy';
import { readMember } from '#/core/session/readMember';
import { removeTokens } from '#/core/session/secureStore';
import { logoutFunction, saveJWT } from '#/core/session/tokens';
import { addPregnancy, loginUser } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { engagement } from '#/platform/vendors/engagement';
import { fillUpward } from '#/shell/start/fillUpward';
import { pass, signIn, speak, store, tokenPair } from '#/testing/app';
import { type Answer, after, network, offline, status } from '#/testing/network';
import { alertText, show } from '#/testing/screen';
import { init } from './init';

jest.mock('#/platform/badge', () => ({ setBadge: jest.fn() }));

const MEMBER = 'GET members/current-info';
const sara = { userId: 1, name: 'Sara' };

beforeEach(async () => {
  fillUpward();
  await signIn(sara);
  network.answer('POST members/refresh-token', status(401));
});

test.each`
  answer                                 | isMember | told                   | why
  ${{ member_id: 1, member_type_id: 1 }} | ${true}  | ${undefined}           | ${'a patient'}
  ${{ member_id: 1, member_type_id: 2 }} | ${false} | ${'notForDoctorLogin'} | ${'a doctor'}
  ${{ member_id: 1, member_type_id: 3 }} | ${false} | ${undefined}           | ${'another type'}
  ${status(401)}                         | ${false} | ${undefined}           | ${'a session that has ended'}
  ${undefined}                           | ${false} | ${undefined}           | ${'no session'}
  ${offline}                             | ${true}  | ${undefined}           | ${'no network'}
  ${status(500)}                         | ${true}  | ${undefined}           | ${'a broken server'}
`('$why: stays signed in $isMember', async ({ answer, isMember, told }) => {
  if (answer) network.answer(MEMBER, answer);
  else removeTokens();
  await show();
  await act(() => store.dispatch(init()));
  expect(store.getState().loggedUser !== null).toBe(isMember);
  expect(alertText()).toBe(told && t(told));
});

test('hands out what the server knows now', async () => {
  const data = { member_id: 1, member_type_id: 1, name: 'Sara H.', phone: '962790000001', phone_verified: 1 };
  const phrs = [
    { phr_id: 8, phr_relation_type_id: 3, weight: 84 },
    { phr_id: 7, phr_relation_type_id: 5, weight: 62 },
  ];
  const updateProfile = jest.spyOn(engagement, 'updateProfile');
  network.answer(MEMBER, { ...data, phrs, myPhr: { phr_id: 7 } });
  await store.dispatch(init());
  expect(updateProfile).toHaveBeenCalledWith(expect.objectContaining({ PHRId: 7, Weight: 62 }));
  await pass();
  expect(store.getState().loggedUser).toMatchObject({ userId: 1, name: 'Sara H.' });
  expect(await keyValue.get('memberMobile')).toBe('{"phone_verified":1,"phone":"962790000001"}');
});

test('a free subscription that waits for the member is taken up once, from the partner who gives it', async () => {
  const gift = { plan_id: 12, payment_type_id: 13, partner_id: 4 };
  network.answer(MEMBER, { member_id: 7, pendingFreeSubscription: gift });
  network.answer('POST subscriptions', { id: 5 });
  await readMember();
  await readMember();
  await pass();
  expect(network.sent('POST subscriptions')).toEqual([gift]);
});

test('a free subscription that got no answer is asked for again at the next reading after a pause', async () => {
  const pendingFreeSubscription = { plan_id: 12, payment_type_id: 13 };
  network.answer(MEMBER, { member_id: 8, pendingFreeSubscription });
  network.answer('POST subscriptions', status(503), { id: 5 });
  for (const sent of [1, 1, 2]) {
    await readMember();
    await pass(10_000);
    expect(network.sent('POST subscriptions')).toHaveLength(sent);
  }
});

test('an answer without a member changes nothing', async () => {
  const before = store.getState();
  network.answer(MEMBER, { message: 'Back soon', phrs: 0 });
  await store.dispatch(init());
  expect(store.getState()).toBe(before);
});

test.each([
  ['nobody', { member_id: 1, member_type_id: 1, name: 'Sara' }, null],
  ['the next member', { member_id: 1, member_type_id: 1, name: 'Sara' }, { userId: 2, name: 'Lina' }],
  ['the next member', status(401), { userId: 2, name: 'Lina' }],
])('an answer that comes after the member has left changes nothing for %s', async (_, late, next) => {
  network.answer(MEMBER, after(500, late));
  store.dispatch(init());
  await pass();
  logoutFunction();
  if (next) store.dispatch(loginUser(next));
  const before = store.getState();
  await pass(500);
  expect(store.getState()).toBe(before);
});

test('an answer from before a logout does not end the same member’s next session', async () => {
  network.answer(MEMBER, after(500, status(401)));
  store.dispatch(init());
  await pass();
  removeTokens();
  await saveJWT(tokenPair());
  await pass(500);
  expect(store.getState().loggedUser).not.toBeNull();
});

test('the pregnancy edition keeps the member and the younger children', async () => {
  jest.setSystemTime(new Date('2026-06-15T12:00:00'));
  speak('ar', 'pregnancy');
  await signIn(sara);
  const phrs = [
    { phr_id: 1, phr_relation_type_id: 5 },
    { phr_id: 2, phr_relation_type_id: 6, date_of_birth: '2010-06-15' },
    { phr_id: 3, phr_relation_type_id: '6', date_of_birth: '2010-06-14' },
    { phr_id: 4, phr_relation_type_id: 6 },
    { phr_id: 5, phr_relation_type_id: 3, date_of_birth: '2020-01-01' },
  ];
  network.answer(MEMBER, { member_id: 1, member_type_id: 1, phrs });
  await store.dispatch(init());
  expect(store.getState().loggedUser?.phrs?.map(({ phr_id }) => phr_id)).toEqual([1, 2]);
});

const estimate = { pregnancyType: 'fake' } as const;

test.each<[string, Pregnancy | null, PhrPerson, unknown, ('male' | 'female')?]>([
  ['that was ended on another phone goes', { id: 4 }, {}, null],
  ['that the server calls over goes', { id: 4 }, { phrPregnancy: { id: 4, status: 'inactive' } }, null],
  ['of a girl, whom the server keeps none for, stays', estimate, { age: '15' }, estimate],
  [
    'that the record of a man names is not his',
    null,
    { phrPregnancy: { id: 4, current_week: 12 } },
    null,
    'male',
  ],
])('a pregnancy %s', async (_, held, myPhr, kept, gender = 'female') => {
  speak('ar', 'pregnancy');
  await signIn(sara);
  if (held) store.dispatch(addPregnancy(held));
  network.answer(MEMBER, { member_id: 1, gender, myPhr });
  network.answer('GET pregnancies', []);
  await store.dispatch(init());
  expect(store.getState().pregnancy).toEqual(kept);
});

const lostIn = (end_date: string) => ({
  date_of_last_period_first_day: '2025-11-01',
  end_date,
  miscarriage: 1,
});

test.each<[string, Answer, boolean]>([
  ['goes on', [], true],
  ['goes on after an earlier loss', [lostIn('2026-01-20')], true],
  ['is over if it is the one that was lost', [lostIn('2026-03-10')], false],
  ['goes on while the history can’t be read', offline, true],
])('what a guest has counted %s after a sign-in, and reaches no record', async (_, history, goesOn) => {
  speak('ar', 'pregnancy');
  const counted = { ...estimate, date_of_last_period_first_day: '2026-02-01' };
  store.dispatch(addPregnancy(counted));
  network.answer(MEMBER, { member_id: 1, gender: 'female', myPhr: { phr_id: 7, age: '30' } });
  network.answer('GET pregnancies', history);
  await store.dispatch(init());
  await pass();
  expect(store.getState().pregnancy).toEqual(goesOn ? counted : null);
  expect(network.operations().filter((one) => !one.startsWith('GET'))).toEqual([]);
});
