import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { getTermSearch } from '#/core/endpoints';
import { QVAutoCompleteActionSheet } from './QVAutoCompleteActionSheet';

jest.mock('#/ui/QVImage', () => ({ QVImage: () => null }));
jest.mock('#/ui/html/QVHtmlView', () => ({ QVHtmlView: () => null }));
jest.mock('#/core/endpoints', () => ({ getTermSearch: jest.fn() }));

const search = jest.mocked(getTermSearch);
const onAddData = jest.fn();
const found = (...titles: string[]) => ({
  code: 200,
  data: titles.map((title, index) => ({ id: index + 1, name_en: title, name_ar: '' })),
});

const type = (text: string) => fireEvent.changeText(screen.getByTestId('Find'), text);
const wait = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));
const rows = () => screen.queryAllByTestId(/^item_/).map((row) => row.props.accessibilityLabel);
const choose = async (text: string, index: number) => {
  type(text);
  await wait(1000);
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
  jest.useFakeTimers();
  search.mockResolvedValue(found('<em>Dia</em>betes', 'Diarrhoea'));
});

test('asks once, a second after the last letter, and not at all for an empty field', async () => {
  draw();
  for (const text of ['d', 'di', 'dia']) type(text);
  await wait(999);
  expect(search).not.toHaveBeenCalled();
  await wait(1);
  expect(search.mock.calls).toEqual([
    [{ q: 'dia', term_type_id: 1, page: 1, 'per-page': 10, elastic: true }],
  ]);
  expect(rows()).toEqual(['Diabetes', 'Diarrhoea']);

  type('');
  await wait(1000);
  expect(rows()).toEqual([]);
  expect(search).toHaveBeenCalledTimes(1);
});

test('drops the answer to an older text, and keeps its rows when a search fails', async () => {
  draw();
  let answerOld: (response: object) => void = () => {};
  search.mockReturnValueOnce(new Promise((resolve) => (answerOld = resolve as typeof answerOld)));
  type('old');
  await wait(1000);
  type('new');
  await wait(1000);
  await act(async () => answerOld(found('Old')));
  expect(rows()).toEqual(['Diabetes', 'Diarrhoea']);

  search.mockResolvedValueOnce({ code: 408 });
  type('newer');
  await wait(1000);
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
  fireEvent.press(screen.getByTestId('btn_Add'));
  expect(onAddData).not.toHaveBeenCalled();

  await choose('dia', 0);
  expect(screen.getByTestId('Find').props.value).toBe('');
  expect(rows()).toEqual([]);
  await choose('dia', 1);
  fireEvent.press(screen.getByTestId('btn_Add'));
  expect(onAddData.mock.calls).toEqual([[added]]);

  fireEvent.press(screen.getByTestId('btn_leftButton'));
  expect(onAddData).toHaveBeenLastCalledWith([]);
});
