/*
 * Drives the popup through its field and buttons, against scripted network replies and against a
 * fixed list. The tests cover when a search is sent, what a failed one leaves on screen, and which
 * rows are handed over in which order.
 */
import { screen } from '@testing-library/react-native';

import { pass } from '#/testing/app';
import { network, status } from '#/testing/network';
import { fill, press, show } from '#/testing/screen';
import { QVTermsAutoCompletePopUp } from './QVTermsAutoCompletePopUp';

const TERMS = 'GET terms/search';
const asthma = { id: 1, title: 'Asthma' };
const ascites = { id: 2, title: 'Ascites' };

/**
 * A second passes after typing, so that the search has run before the test looks at the rows.
 */
async function type(text: string) {
  await fill('termSearch', text);
  await pass(1000);
}

test('searches from two letters on, and says that it found nothing from three', async () => {
  network.answer('GET labs/search', []);
  await show(<QVTermsAutoCompletePopUp type="lab" onAddData={jest.fn()} />);
  await type('a');
  await type('as');
  expect(network.sent('GET labs/search')).toEqual([{ q: 'as', page: '1', 'per-page': '20' }]);
  expect(screen.queryByText('No Search Results')).toBeNull();
  await type('asx');
  expect(screen.getByText('No Search Results')).toBeTruthy();
});

// The first Save is pressed while nothing is picked and hands over nothing. The second press on
// Asthma takes it off and the third adds it at the end, hence ascites before asthma.
test('hands over several picks in their order, and keeps its rows when a search fails', async () => {
  const onAddData = jest.fn();
  network.answer(TERMS, [asthma, ascites], status(500));
  await show(<QVTermsAutoCompletePopUp multiSelect termTypeId={14} onAddData={onAddData} />);
  await type('as');
  await type('ast');
  for (const name of ['Save', 'Asthma', 'Ascites', 'Asthma', 'Asthma', 'Save']) await press(name);
  expect(network.sent(TERMS)[0]).toMatchObject({ term_type_id: '14' });
  expect(onAddData.mock.calls).toEqual([[[ascites, asthma]]]);
});

// Picking Asthma empties the field, which brings Ascites back to be pressed.
test('a single pick replaces the last one, from a list that is narrowed down on the phone', async () => {
  const onAddData = jest.fn();
  await show(<QVTermsAutoCompletePopUp staticData={[asthma, ascites]} onAddData={onAddData} />);
  await type('thm');
  expect(screen.queryByText('Ascites')).toBeNull();
  for (const name of ['Asthma', 'Ascites', 'Save']) await press(name);
  expect(onAddData.mock.calls).toEqual([[[ascites]]]);
});
