import { type HtmlElement, parseHtml } from '#/core/utils/htmlTree';
import { withFullRows } from './tableRows';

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
