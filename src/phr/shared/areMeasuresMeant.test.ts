import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { today } from '#/core/utils/days';
import { pass, signIn } from '#/testing/app';
import { alertText, show } from '#/testing/screen';
import { dayText } from '#/ui/text/dayText';
import { areMeasuresMeant } from './areMeasuresMeant';
import { noteWeight } from './measures';

test.each([
  ['usual', {}, { height: 170, weight: 70 }, ''],
  ['swapped', {}, { height: 70, weight: 170 }, t('isHeightMeant', 70)],
  ['unusual, as always', { weight: 190 }, { weight: 195 }, ''],
  ['unusual, and higher than before', { weight: 190 }, { weight: 205 }, t('isWeightMeant', 205)],
  ['usual for others', { weight: 50 }, { weight: 66 }, t('isWeightMeant', 66)],
])("an adult's measures that are %s are asked about: %j, %j", async (_, known, measured, asked) => {
  await signIn();
  await show();
  areMeasuresMeant({ age: 40, ...known }, measured);
  await pass();
  expect(alertText() ?? '').toContain(asked);
  expect(Boolean(alertText())).toBe(Boolean(asked));
});

test.each([
  ['an early baby in pounds', 11.5, true],
  ['the same in kilograms', 5.2, false],
  ['a thin one', 4.5, false],
  ['a heavy one', 10.3, false],
])('the first weight of a girl of five months is asked about, or not: %s', async (_, weight, isAsked) => {
  await signIn();
  await show();
  const date_of_birth = isoDay(today().subtract(5, 'month'));
  areMeasuresMeant({ phr_id: 4, gender: 'female', date_of_birth }, { weight });
  await pass();
  expect(Boolean(alertText())).toBe(isAsked);
});

test.each([
  ['a baby who weighs less than a month ago', 150, 30, 4.7, true],
  ['one who weighs less than two days ago', 150, 2, 4.7, true],
  ['one who weighs hardly less than a month ago', 150, 30, 5.17, true],
  ['one who weighs hardly less than two days ago', 150, 2, 5.17, false],
  ['one who weighs as much', 150, 30, 5.2, false],
  ['one whose weight is put right on the same day', 150, 0, 4.7, false],
  ['a newborn, who has yet to regain the weight of its birth,', 13, 10, 4.7, false],
  ['a child of two years', 730, 30, 4.7, false],
])('a doctor is to see %s', async (_, age, daysAgo, weight, isLoss) => {
  const dayBefore = (days: number) => isoDay(today().subtract(days, 'day'));
  await signIn();
  await show();
  noteWeight(4, { weight: 5.2, day: dayBefore(daysAgo) });
  areMeasuresMeant({ phr_id: 4, date_of_birth: dayBefore(age), weight: 5.2 }, { weight });
  await pass();
  expect((alertText() ?? '').includes(t('babyLosesWeight'))).toBe(isLoss);
  if (isLoss) expect(alertText()).toContain(dayText(dayBefore(daysAgo)));
});

test('the question names whoever is the only person of the account: a relative may be using it', async () => {
  await signIn({ phrs: [{ phr_id: 3, name: 'Lina Odeh', phr_relation_type_id: 5 }] });
  await show();
  areMeasuresMeant({ phr_id: 3, age: 24, weight: 60 }, { weight: 95 });
  await pass();
  expect(alertText()).toContain('Lina');
});
