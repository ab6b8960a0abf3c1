/*
 * Drives the sheet as a user would, by typing, tapping rows and pressing buttons, while `network`
 * supplies the answers and `pass` moves the time on. Choices are read from `onAddData`, a mock
 * that the tests share; they compare its whole list of calls, so a call left over from another
 * test would fail them.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { t } from '#/core/text/translate';
import { pass } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { press } from '#/testing/screen';
import { QVAutoCompleteActionSheet } from './QVAutoCompleteActionSheet';

const SEARCH = 'GET terms/search';
const onAddData = jest.fn();
/**
 * Ids follow the order of the titles from 1, so the second title gets the id 2.
 */
const found = (...titles: string[]) =>
  titles.map((title, index) => ({ id: index + 1, name_en: title, name_ar: '' }));

const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Find'), text);
const rows = () => screen.queryAllByTestId(/^item_/).map((row) => row.props.accessibilityLabel);
/**
 * Waits out the second for which a search is held back; `index` is the row's place in the list at
 * that moment, not an id.
 */
const choose = async (text: string, index: number) => {
  type(text);
  await pass(1000);
  fireEvent.press(screen.getByTestId(`item_${index}`));
};

function draw(props = {}) {
  render(<QVAutoCompleteActionSheet placeholder="Find" term_type_id={1} onAddData={onAddData} {...props} />);
}

beforeEach(() => {
  network.answer(SEARCH, found('<em>Dia</em>betes', 'Diarrhoea'));
});

test('asks once, a second after the last letter, and not at all for an empty field', async () => {
  draw();
  for (const text of ['d', 'di', 'dia']) type(text);
  await pass(999);
  expect(network.requests).toEqual([]);
  await pass(1);
  expect(network.sent(SEARCH)).toEqual([
    { q: 'dia', term_type_id: '1', page: '1', 'per-page': '10', elastic: 'true' },
  ]);
  expect(rows()).toEqual(['Diabetes', 'Diarrhoea']);

  type('');
  await pass(1000);
  expect(rows()).toEqual([]);
  expect(network.requests).toHaveLength(1);
});

test('drops the answer to an older text, and keeps its rows when a search fails', async () => {
  draw();
  // The first answer takes 3 seconds: sent at 1 s, it arrives at 4 s, long after the one to "new",
  // which was sent at 2 s. The third search fails.
  network.answer(SEARCH, after(3000, found('Old')), found('Diabetes', 'Diarrhoea'), offline);
  type('old');
  await pass(1000);
  type('new');
  await pass(1000);
  await pass(3000);
  expect(rows()).toEqual(['Diabetes', 'Diarrhoea']);

  type('newer');
  await pass(1000);
  expect(network.requests).toHaveLength(3);
  expect(rows()).toEqual(['Diabetes', 'Diarrhoea']);
});

test('what was chosen is handed over by its button, also what no list knows and was typed', async () => {
  draw();
  // Without `multiple` the second choice replaces the first, so only "Diarrhoea" is saved. Each
  // choice empties the field and with it the rows.
  for (const row of [0, 1]) await choose('dia', row);
  expect([rows(), onAddData.mock.calls]).toEqual([[], []]);
  await press(t('save'));
  type('Dengue');
  await pass(1000);
  expect(screen.queryByTestId('add_as_written')).toBeNull();
  screen.unmount();

  network.answer(SEARCH, found('<em>Dia</em>betes'), offline);
  draw({ takesWords: true });
  type('diabetes');
  await pass(1000);
  expect(screen.queryByTestId('add_as_written')).toBeNull();
  // This search fails, yet the words can still be added, without the spaces around them.
  type(' Dengue ');
  await pass(1000);
  await press('add_as_written');
  await press(t('save'));
  expect(onAddData.mock.calls).toEqual([[[{ id: 2, title: 'Diarrhoea' }]], [[{ title: 'Dengue' }]]]);
});

test('several are handed over together, each once and without those that were taken back', async () => {
  network.answer(SEARCH, found('Diabetes', 'Diarrhoea', 'Diphtheria'));
  draw({ multiple: true });
  // Diabetes is chosen twice and moves to the end: Diphtheria, Diarrhoea, Diabetes. `View_0` then
  // takes Diphtheria back.
  for (const row of [2, 0, 1, 0]) await choose('di', row);
  await press('View_0');
  await press(t('save'));
  const rows = ['Diarrhoea', 'Diabetes'].map((title) => expect.objectContaining({ title }));
  expect(onAddData.mock.calls).toEqual([[rows]]);
});

test('a list of one’s own is narrowed on the phone, whatever way the alef is written', async () => {
  draw({
    data: [
      { id: 1, title: 'أمان' },
      { id: 2, title: 'الواحة' },
    ],
  });
  expect(rows()).toHaveLength(2);
  // Typed without the hamza that the title has; one tap hands the row over, with no save button.
  await choose('امان', 0);
  expect(onAddData.mock.calls).toEqual([[[{ id: 1, title: 'أمان' }]]]);
  expect(network.requests).toEqual([]);
});
