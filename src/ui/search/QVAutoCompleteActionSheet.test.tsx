import { fireEvent, render, screen } from '@testing-library/react-native';
import { pass } from '#/testing/app';
import { after, network, offline } from '#/testing/network';
import { press } from '#/testing/screen';
import { QVAutoCompleteActionSheet } from './QVAutoCompleteActionSheet';

const SEARCH = 'GET terms/search';
const onAddData = jest.fn();
const found = (...titles: string[]) =>
  titles.map((title, index) => ({ id: index + 1, name_en: title, name_ar: '' }));

const type = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Find'), text);
const rows = () => screen.queryAllByTestId(/^item_/).map((row) => row.props.accessibilityLabel);
const choose = async (text: string, index: number) => {
  type(text);
  await pass(1000);
  fireEvent.press(screen.getByTestId(`item_${index}`));
};

function draw(props = {}) {
  render(
    <QVAutoCompleteActionSheet
      placeholder="Find"
      term_type_id={1}
      rightButton="Add"
      leftButton="None"
      onAddData={onAddData}
      {...props}
    />,
  );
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

test.each([
  { multiple: false, added: [{ id: 2, title: 'Diarrhoea' }] },
  {
    multiple: true,
    added: [
      { id: 1, title: 'Diabetes' },
      { id: 2, title: 'Diarrhoea' },
    ],
  },
])('hands over what was chosen, several: $multiple', async ({ multiple, added }) => {
  draw({ multiple });
  await press('Add');
  expect(onAddData).not.toHaveBeenCalled();

  await choose('dia', 0);
  expect(screen.getByPlaceholderText('Find').props.value).toBe('');
  expect(rows()).toEqual([]);
  await choose('dia', 1);
  await press('Add');
  expect(onAddData.mock.calls).toEqual([[added]]);

  fireEvent.press(screen.getByTestId('btn_leftButton'));
  expect(onAddData).toHaveBeenLastCalledWith([]);
});
