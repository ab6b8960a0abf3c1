import { usualGrowth } from './usualGrowth';

beforeEach(() => jest.useFakeTimers({ now: new Date(2026, 5, 15, 0, 30) }));

test.each([
  ['female', '2026-06-15', { height: '49.2', weight: '3.3' }],
  ['female', '2026-03-15', { height: '59.9', weight: '6.0' }],
  ['female', '2024-06-16', { height: '85.1', weight: '11.7' }],
  ['female', '2023-12-16', { height: '85.5', weight: '12.0' }],
  ['female', '2023-12-15', { height: '94', weight: '14.2' }],
  ['male', '2016-06-15', { height: '138.4', weight: '32' }],
  ['male', '2007-06-15', undefined],
  ['male', '2026-06-20', undefined],
  [undefined, '2026-03-15', undefined],
])('the usual growth of a %s child born on %s', (gender, date_of_birth, growth) => {
  expect(usualGrowth({ gender, date_of_birth })).toEqual(growth);
});
