import type { Member } from '#/core/records/member';
import { updateUserInfo } from '#/core/store/actions';
import { signIn, store } from '#/testing/app';
import { suggestionsFor } from './suggestions';

test.each<[Member, string[]]>([
  [{ gender: 'male', age: 30, myPhr: { height: 170, weight: 0 } }, []],
  [{ gender: 'male', myPhr: { height: '170', weight: '72' } }, ['bmi']],
  [{ gender: 'male', myPhr: { height: 1, weight: '62' } }, []],
  [{ gender: 'male', age: 40, myPhr: { height: 170, weight: 72, age: 17 } }, []],
  [{ gender: 'female', myPhr: { height: 160, weight: 68, phrPregnancy: { id: 1 } } }, []],
  [{ gender: 'female', myPhr: { height: 160, weight: 68, phrPregnancy: { status: 'inactive' } } }, ['bmi']],
  [{ gender: 'female', age: 16 }, ['pregnancyApp']],
  [{ gender: 'female', age: 15, phrs: [{ age: 2 }, { age: 6 }, {}] }, []],
  [{ gender: 'female', age: 15, phrs: [{ age: 0 }, { age: 5 }] }, ['pregnancyApp']],
])('%j may be suggested %j', (member, kinds) => {
  expect(suggestionsFor(member).map(({ kind }) => kind)).toEqual(kinds);
});

test('a member of whom the server has no health record may be suggested nothing from it', async () => {
  await signIn();
  store.dispatch(updateUserInfo(JSON.parse('{ "gender": "male", "myPhr": null }')));
  expect(suggestionsFor(store.getState().loggedUser)).toEqual([]);
});
