import { measureProblem, measureText } from './measures';

test.each([
  ['height', ['45', '270', '١٧٠', ' 170 ', '164,5'], ['44', '271', '1.70', '170cm', '1e2', 'abc', '']],
  ['weight', ['1.6', '200', '٦٢٫٥', '62,5', '102.5', '12.'], ['1.5', '200.5', '70kg', '-70', '.', '']],
] as const)('a %s', (name, accepted, refused) => {
  expect(accepted.filter((text) => measureProblem(name, text))).toEqual([]);
  expect(refused.filter((text) => !measureProblem(name, text))).toEqual([]);
});

test('a stored measure is shown without empty decimals', () => {
  expect(['170.0', 62.5, null, ''].map(measureText)).toEqual(['170', '62.5', '', '']);
});
