/*
 * Runs saves against different stored texts and checks the order, the limit of three, and that
 * unreadable storage counts as an empty history.
 */
import { keyValue } from '#/platform/storage/keyValue';
import { getHistory, saveHistory } from './searchHistory';

test.each([
  [null, ['A', 'B', 'C', 'D'], ['D', 'C', 'B']],
  ['["C","B","A"]', ['B'], ['B', 'C', 'A']],
  ['["a"]', ['A', 'a ', ''], ['a ', 'A', 'a']],
  ['null', ['A'], ['A']],
  ['["cut', ['A'], ['A']],
])('with %s stored, searching %j leaves %j', async (stored, texts, history) => {
  if (stored) await keyValue.set('SearchHistory', stored);
  // Nothing is awaited here: the saves queue up, and `getHistory` waits for that queue.
  for (const text of texts) saveHistory(text);
  expect(await getHistory()).toEqual(history);
});
