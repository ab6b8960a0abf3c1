import dayjs from 'dayjs';

import type { PhrPerson } from '#/core/records/health';
import { measureProblem, measureText } from './measures';

const born = (years: number): PhrPerson => ({
  age: years,
  date_of_birth: dayjs().subtract(years, 'year').format('YYYY-MM-DD'),
});

test.each([
  ['height', {}, ['45', '270', '١٧٠', ' 170 ', '164,5'], ['44', '271', '1.70', '170cm', '1e2', 'abc', '']],
  ['weight', {}, ['1.6', '200', '٦٢٫٥', '62,5', '102.5', '12.'], ['1.5', '200.5', '70kg', '-70', '.', '']],
  // The server counts 0 years for whoever has no birth date.
  ['weight', { age: 0 }, ['68'], ['1']],
  ['weight', born(0), ['6.8', '3.95'], ['68']],
  ['height', born(0), ['68'], ['168', '6.8']],
  ['weight', born(8), ['25.5'], ['190']],
  ['weight', { age: '34' }, ['68'], ['6.8']],
] as const)('a %s of %j', (name, person, accepted, refused) => {
  expect(accepted.filter((text) => measureProblem(name, text, person))).toEqual([]);
  expect(refused.filter((text) => !measureProblem(name, text, person))).toEqual([]);
});

test('a stored measure is shown without empty decimals', () => {
  expect(['170.0', 62.5, null, ''].map(measureText)).toEqual(['170', '62.5', '', '']);
});
