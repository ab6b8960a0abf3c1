/*
 * Checks which ages and genders find usual figures, and that those come out as plain numbers.
 */
import { normalGrowth } from './normalGrowth';

// Ages depend on today, so the clock is fixed. Months count from 0, which makes this 15 June 2026.
beforeAll(() => jest.useFakeTimers({ now: new Date(2026, 5, 15) }));

test.each([
  ['a boy of 5 months', 'male', '2026-01-15', { height: 66, weight: 7 }],
  ['a girl of 3 years', 'female', '2023-06-15', { height: 94, weight: 14 }],
  ['a girl of 3 weeks', 'female', '2026-05-25', undefined],
  ['a girl of one month', 'female', '2026-05-15', undefined],
  ['a girl of 13 months', 'female', '2025-05-15', undefined],
  ['somebody of 19', 'male', '2007-06-15', undefined],
  ['a child without a gender', undefined, '2023-06-15', undefined],
])('%s', (_, gender, date_of_birth, expected) => {
  expect(normalGrowth({ gender, date_of_birth })).toEqual(expected);
});
