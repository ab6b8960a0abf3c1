import { type HtmlElement, parseHtml } from '#/core/utils/htmlTree';
import { columnWidths, sumOf, withFullRows } from './tableRows';

const elementsIn = (element?: HtmlElement) => (element?.children ?? []) as HtmlElement[];

/** With "^" where the cell above goes on. */
function rowsOf(rows: string): string[] {
  const [body] = parseHtml(`<tbody>${rows}</tbody>`) as HtmlElement[];
  return elementsIn(body && withFullRows(body)).map((row) =>
    elementsIn(row)
      .map(({ children, isContinued }) => (isContinued ? '^' : children.join()))
      .join(' '),
  );
}

test.each([
  [
    'the doses of a drug',
    '<tr><td rowspan="3">A<td>1<td rowspan="2">2<tr><td>3<tr><td>4<td>5<tr><td>B<td>6<td>7',
    ['A 1 2', '^ 3 ^', '^ 4 5', 'B 6 7'],
  ],
  ['a broad cell', '<tr><td colspan="2" rowspan="2">A<td>1<tr><td>2', ['A 1', '^ 2']],
  [
    'a row that lacks a cell',
    '<tr><td>A<td>1<td rowspan="2">2<tr><td>B<tr><td>C<td>3<td>4',
    ['A 1 2', 'B', 'C 3 4'],
  ],
])('what stands beside a cell over several rows keeps its column: %s', (_, rows, expected) => {
  expect(rowsOf(rows)).toEqual(expected);
});

test('a column is as wide as its longest word, and what room is left is shared out', () => {
  const widths = (cells: string) =>
    columnWidths(parseHtml(`<table><tr>${cells}</table>`)[0] as HtmlElement, 300, 14, 11);
  const [drug = 0, dose = 0, most = 0] = widths('<td>Hydrochlorothiazide<td>25 mg<td>5000000000');
  expect([drug > 19 * 9, most > 10 * 9, dose < most]).toEqual([true, true, true]);
  expect(sumOf(widths('<td>Hydrochlorothiazide<td>25 mg'))).toBeCloseTo(300);
  expect(sumOf(widths('<th colspan="2">Hydrochlorothiazide<td>25 mg'))).toBeCloseTo(300);
});
