import { generateStringArray, reversList } from './lists';

test('numbers as texts, none when the last lies before the first', () => {
  expect(generateStringArray(3, 5)).toEqual(['3', '4', '5']);
  expect(generateStringArray(5, 3)).toEqual([]);
});

test('a list of the store, whose items are frozen, can be turned round with their places', () => {
  const list = [Object.freeze({ id: 'a' }), Object.freeze({ id: 'b' })];
  expect(reversList(list, true)).toEqual([
    { id: 'b', index: 1 },
    { id: 'a', index: 0 },
  ]);
});
