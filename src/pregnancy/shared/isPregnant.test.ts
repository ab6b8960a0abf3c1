import type { PhrPerson } from '#/core/records/health';
import { today } from '#/core/utils/days';
import { signIn, startWith } from '#/testing/app';
import {
  hasJustGivenBirth,
  hasLostLast,
  hasNoBaby,
  isPregnant,
  isSpared,
  mayReachChild,
  pregnancyOf,
  untoldEnds,
  withItsChild,
} from './isPregnant';

const begun = (days: number) => ({
  date_of_last_period_first_day: today().subtract(days, 'day').format('YYYY-MM-DD'),
});
const over = { ...begun(400), status: 'inactive' } as const;

test.each([
  ['the member, who has counted on this phone', { phr_id: '1' as never }, true, 10],
  ['her sister, of whom nobody has said it', { phr_id: 2 }, undefined, undefined],
  ['her sister, whose own pregnancy runs', { phr_id: 2, phrPregnancy: begun(140) }, true, 20],
  [
    'her sister, whose pregnancy is over',
    { phr_id: 2, having_pregnancy: 'yes', phrPregnancy: over },
    undefined,
    undefined,
  ],
  [
    'her husband, whose record names hers',
    { phr_id: 3, gender: 'male', phrPregnancy: begun(140) },
    undefined,
    undefined,
  ],
])('%s', async (_, person, expected, week) => {
  await signIn({ myPhr: { phr_id: 1 }, phrs: [{ phr_id: 1 }, { phr_id: 2 }] });
  startWith({ pregnancy: { pregnancyType: 'fake', ...begun(70) } });
  const one = { gender: 'female', ...person };
  expect([isPregnant(one), pregnancyOf(one)?.current_week]).toEqual([expected, week]);
});

test.each([
  ['a birth', 39, 40, true],
  ['a late loss', 25, 40, true],
  ['an early loss', 10, 40, false],
  ['a birth of two months ago', 39, 60, false],
])('the weeks after %s are those after a birth', async (_, weeks, ago, expected) => {
  await signIn({ myPhr: { phr_id: 1, phr_relation_type_id: 5 } });
  startWith({
    pregnancy: null,
    lastPregnancy: {
      miscarriage: 1,
      ...begun(weeks * 7 + ago),
      end_date: begun(ago).date_of_last_period_first_day,
    },
  });
  expect(hasJustGivenBirth({ phr_id: 1, phr_relation_type_id: 5 })).toBe(expected);
});

const born = {
  lastPregnancy: { childbirth: 'normal', ...begun(300), end_date: begun(20).date_of_last_period_first_day },
};

test.each([
  [
    'the wife whose weeks her husband counts',
    3,
    { pregnancy: { pregnancyType: 'fake', ...begun(70) } },
    true,
  ],
  ['his sister', 9, { pregnancy: { pregnancyType: 'fake', ...begun(70) } }, false],
  ['the mother of a newborn who is yet to be added', 3, born, true],
  [
    'who has lost hers',
    3,
    { lastPregnancy: { ...born.lastPregnancy, childbirth: null, miscarriage: 1 } },
    false,
  ],
] as const)('a medicine may reach a child, or not: %s', async (_, relation, held, expected) => {
  const [wife, sister] = [3, 9].map((id) => ({ phr_id: id, phr_relation_type_id: id, gender: 'female' }));
  await signIn({ gender: 'male', myPhr: { phr_id: 1, gender: 'male' }, phrs: [wife, sister] as PhrPerson[] });
  startWith({ pregnancy: null, ...held });
  expect(mayReachChild(relation === 3 ? wife : sister)).toBe(expected);
});

test.each([
  ['an older child', 900, true],
  ['a child whom she has had since, and never counted the weeks of', 20, false],
])('a loss is her last pregnancy beside %s: %s', async (_, age, expected) => {
  const date_of_birth = begun(age).date_of_last_period_first_day;
  await signIn({ phrs: [{ phr_id: 2, phr_relation_type_id: 6, date_of_birth }] });
  startWith({ lastPregnancy: { miscarriage: 1, ...begun(500) } });
  expect(hasLostLast()).toBe(expected);
});

test.each([
  ['a loss', { miscarriage: 1 }, false, true],
  ['a birth whose child she has yet to add', { childbirth: 'normal' }, true, false],
  ['a loss, where the child of an earlier birth was never added', { miscarriage: 1 }, 'later', true],
  ['a birth that a guest has told', { childbirth: 'normal', isGuests: true }, false, false],
] as const)('after %s the tools for a newborn are spared her', async (...given) => {
  const [, end, awaitsChild, isWithoutBaby] = given;
  await signIn({ phrs: [] });
  const end_date = begun(5).date_of_last_period_first_day;
  startWith({ pregnancy: null, lastPregnancy: { ...end, ...begun(285), end_date }, awaitsChild });
  expect(hasNoBaby()).toBe(isWithoutBaby);
});

test.each([
  ['a baby', 300, []],
  ['an older child', 1500, [13, 74]],
  ['no other child', undefined, [13, 20, 74]],
])('after a loss, who has %s is spared no more than she must be', async (_, age, expected) => {
  const date_of_birth = age && begun(age).date_of_last_period_first_day;
  await signIn({ phrs: date_of_birth ? [{ phr_id: 2, phr_relation_type_id: 6, date_of_birth }] : [] });
  startWith({ pregnancy: null, lastPregnancy: { miscarriage: 1, ...begun(90) } });
  expect([13, 20, 74, 39].filter((topic) => isSpared(topic))).toEqual(expected);
  expect(isSpared([39, 17])).toBe(true);
});

test.each([
  ['a birth that was told weeks after it', { childbirth: 'normal' }, 60, false],
  ['a loss after the birth of another child', { miscarriage: 1 }, 60, true],
  ['a birth whose child is not there, but an older one', { childbirth: 'normal' }, 400, true],
] as const)('of a pregnancy that nobody has counted: %s', async (_, end, age, expected) => {
  const date_of_birth = begun(age).date_of_last_period_first_day;
  await signIn({ phrs: [{ phr_id: 2, phr_relation_type_id: 6, date_of_birth }] });
  startWith({ pregnancy: null, lastPregnancy: { ...end, end_date: begun(9).date_of_last_period_first_day } });
  expect(hasLostLast()).toBe(expected);
});

test('who was never pregnant has lost no child', async () => {
  await signIn();
  startWith({ pregnancy: null, lastPregnancy: {} });
  expect(hasLostLast()).toBe(false);
});

test.each([
  ['as its child has it', 5, { childbirth: 'normal' }, '2026-10-02 caesarean'],
  [
    'as it was told where that is all',
    5,
    { childbirth: 'normal', end_date: '2022-01-01' },
    '2022-01-01 normal',
  ],
  ["not as the member's child, when her sister bore it", 9, { childbirth: 'normal' }, '2026-10-09 normal'],
  ['never as one, when it was a loss', 5, { miscarriage: 1 as const }, '2026-10-09 undefined'],
])('a birth is told %s', async (_, phr_relation_type_id, end, told) => {
  const child = { phr_relation_type_id: 6, delivery_method: 'normal' };
  await signIn({
    phrs: [
      { ...child, phr_id: 2, date_of_birth: '2025-02-02' },
      { ...child, phr_id: 3, date_of_birth: '2026-10-02', delivery_method: 'caesarean' },
    ],
  });
  const { end_date, childbirth } = withItsChild({ end_date: '2026-10-09', ...end }, { phr_relation_type_id });
  expect(`${end_date} ${childbirth}`).toBe(told);
});

test.each([
  ['a boy', ['male'], 'male'],
  ['a girl, of whom an ultrasound said that she is a boy', ['female'], undefined],
  ['a boy and a girl', ['male', 'female'], undefined],
])('the sex of a birth is no other than that of its children: %s', async (_, genders, told) => {
  const child = { phr_relation_type_id: 6, date_of_birth: '2026-10-02' };
  await signIn({ phrs: genders.map((gender, place) => ({ ...child, phr_id: 2 + place, gender })) });
  const birth = { end_date: '2026-10-02', childbirth: 'normal', baby_gender: 'male' } as const;
  expect(withItsChild(birth, { phr_relation_type_id: 5 }).baby_gender).toBe(told);
});

test.each([
  ['that no record tells', 150, undefined, true],
  ['of which the record tells another day', 150, 157, false],
  ['that was not counted, as that of its sister was', 150, 500, true],
  ['of a child who is too old', 800, undefined, false],
])('a doctor should hear from its mother of a birth %s', async (_, age, recorded, isUntold) => {
  const ago = (days: number) => today().subtract(days, 'day').format('YYYY-MM-DD');
  const child = { phr_relation_type_id: 6, delivery_method: 'normal' };
  await signIn({
    phrs: [
      { ...child, phr_id: 2, date_of_birth: ago(1500) },
      { ...child, phr_id: 3, date_of_birth: ago(age) },
    ],
  });
  const record = recorded ? [{ childbirth: 'normal', end_date: ago(recorded) }] : [];
  const told = isUntold ? [{ childbirth: 'normal', end_date: ago(age) }] : [];
  expect(untoldEnds({ phr_relation_type_id: 5 }, record)).toEqual(told);
});
