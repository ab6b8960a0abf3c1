import { type CalorieAnswers, calorieRows } from './calories';

const man = { gender: 'male', age: 27, weight: 70, height: 180 } as const;

test.each<[CalorieAnswers, string]>([
  // 88.362 + 937.79 + 863.82 − 153.279 = 1736.693, times 1.2 = 2084.03
  [{ ...man, activity: 1 }, '2084 100%, 1809 87%, 1534 74%, 984 47%'],
  // 447.593 + 573.314 + 508.072 − 147.22 = 1381.759, times 1.375 = 1899.92
  [
    { gender: 'female', age: 34, weight: 62, height: 164, activity: 2 },
    '1900 100%, 1625 86%, 1350 71%, 800 42%',
  ],
  [{ gender: 'female', age: 80, weight: 45, height: 150, activity: 1 }, '1178 100%, 903 77%'],
])('%j needs %s', (answers, expected) => {
  const rows = calorieRows(answers).map(({ bmr, percentage }) => `${bmr} ${Math.round(percentage * 100)}%`);
  expect(rows.join(', ')).toBe(expected);
});

test('a pregnant woman is offered no loss of weight, but her husband is', () => {
  const woman = { ...man, gender: 'female', activity: 1 } as const;
  expect([woman, { ...man, activity: 1 } as const].map((one) => calorieRows(one, true).length)).toEqual([
    1, 4,
  ]);
});

test('the higher levels of activity', () => {
  const totals = ([3, 4, 5, 6] as const).map((activity) => calorieRows({ ...man, activity })[0]?.bmr);
  expect(totals).toEqual([2544, 2692, 2996, 3300]);
});
