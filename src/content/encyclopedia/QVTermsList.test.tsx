import { screen } from '@testing-library/react-native';

import { pass } from '#/testing/app';
import { after, network } from '#/testing/network';
import { fill, press, showScreen } from '#/testing/screen';
import { QVTermsList } from './QVTermsList';

test('a word typed while the list is still loading is searched once, and takes its place', async () => {
  network.answer('GET terms', after(2000, [{ term_id: 1, name: 'of the list' }]));
  network.answer('GET terms/search', [{ id: 2, name_ar: 'found' }]);
  await showScreen(QVTermsList, { termTypeId: '1' });

  await press('letter_B');
  expect(screen.getByTestId('letter_B')).not.toBeChecked();

  await fill('list_search_txt', 'f');
  await pass(400);
  await fill('list_search_txt', 'fo');
  await pass(3000);
  expect(network.operations()).toEqual(['GET terms', 'GET terms/search']);
  expect(screen.getByText('found')).toBeOnTheScreen();
  expect(screen.queryByText('of the list')).toBeNull();
});
