import { generateStringArray } from './lists';

test('numbers as texts, none when the last lies before the first', () => {
  expect(generateStringArray(3, 5)).toEqual(['3', '4', '5']);
  expect(generateStringArray(5, 3)).toEqual([]);
});
