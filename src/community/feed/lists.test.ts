import '#/testing/app';

import { network } from '#/testing/network';
import { askPage, POSTS } from './lists';

test('the rows that are held say which page is next', async () => {
  network.answer('GET posts/group/{id}', { data: [] });
  for (const loaded of [0, 49, 50, 120]) await askPage(POSTS, 0, loaded);
  expect(network.sent('GET posts/group/{id}').map((query) => query?.skip)).toEqual(['0', '1', '2', '3']);
});
