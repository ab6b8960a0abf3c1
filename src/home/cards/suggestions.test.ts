import type { Member } from '#/core/records/member';
import { updateUserInfo } from '#/core/store/actions';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { signIn, startWith, store } from '#/testing/app';
import { suggestionsFor } from './suggestions';

test.each<[Member, string[]]>([
  [{ gender: 'male', age: 30, myPhr: { height: 170, weight: 0 } }, []],
  [{ gender: 'male', myPhr: { height: '170', weight: '72' } }, ['bmi']],
  [{ gender: 'male', myPhr: { height: 1, weight: '62' } }, []],
  [{ gender: 'male', age: 40, myPhr: { height: 170, weight: 72, age: 17 } }, []],
  [{ gender: 'female', myPhr: { height: 160, weight: 68, phrPregnancy: { id: 1 } } }, []],
  [{ gender: 'female', myPhr: { height: 160, weight: 68, phrPregnancy: { status: 'inactive' } } }, ['bmi']],
  [{ gender: 'female', age: 16 }, ['pregnancyApp']],
  [{ gender: 'female', age: 46 }, []],
  [{ gender: 'female', age: 15, phrs: [{ age: 2 }, { age: 6 }, {}] }, []],
  [{ gender: 'female', age: 15, phrs: [{ age: 0 }, { age: 5 }] }, ['pregnancyApp']],
])('%j may be suggested %j', (member, kinds) => {
  expect(suggestionsFor(member).map(({ kind }) => kind)).toEqual(kinds);
});

test('who has lost a child is led neither to the pregnancy edition nor to other pregnancies', async () => {
  await signIn();
  startWith({ lastPregnancy: { miscarriage: 1 } });
  const topics = { questions_sub_category: 17, articles_sub_category: 39 };
  expect(suggestionsFor({ gender: 'female', age: 30 }, topics)).toEqual([
    { kind: 'articles', subCategory: 39 },
  ]);
});

test('a mother is not told to lose weight while the scales may still show that of her pregnancy', async () => {
  const mother: Member = { gender: 'female', myPhr: { height: 160, weight: 78, phr_relation_type_id: 5 } };
  const kinds = () => suggestionsFor(mother).map(({ kind }) => kind);
  await signIn({ phrs: [{ phr_relation_type_id: 6, date_of_birth: isoDay(today().subtract(60, 'day')) }] });
  expect(kinds()).toEqual([]);
  store.dispatch(updateUserInfo({ phrs: [{ phr_relation_type_id: 6, date_of_birth: '2020-01-01' }] }));
  expect(kinds()).toEqual(['bmi']);
  startWith({ lastPregnancy: { miscarriage: 1, end_date: isoDay() } });
  expect(kinds()).toEqual([]);
});

test('a member of whom the server has no health record may be suggested nothing from it', async () => {
  await signIn();
  store.dispatch(updateUserInfo(JSON.parse('{ "gender": "male", "myPhr": null }')));
  expect(suggestionsFor(store.getState().loggedUser)).toEqual([]);
});
