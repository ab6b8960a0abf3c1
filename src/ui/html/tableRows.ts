import { textOf } from '#/core/utils/html';
import type { HtmlElement, HtmlNode } from '#/core/utils/htmlTree';

export const spanOf = (cell: HtmlElement): number => spanIn(cell, 'colspan');

export function columnsOf(cells: HtmlElement[]): number {
  return cells.reduce((sum, cell) => sum + spanOf(cell), 0);
}

/** Of the letters of a bold word, as a share of their size. */
const LETTER_WIDTH = 0.66;
const NARROWEST_CELL = 48;

/** Broken within a word or a number, "50000" would read 5000. Room that is left is shared out. */
export function columnWidths(
  table: HtmlElement,
  room: number,
  letterSize: number,
  padding: number,
): number[] {
  const widths: number[] = [];
  for (const row of rowsIn(table)) {
    const cells = row.children.filter(isElement);
    cells.forEach((cell, place) => {
      const column = columnsOf(cells.slice(0, place));
      const words = textOf(cell.children).split(/[\s\0]+/);
      const longest = Math.max(...words.map((word) => word.length)) * letterSize * LETTER_WIDTH;
      const share = (Math.min(longest, room) + padding) / spanOf(cell);
      for (let at = column; at < column + spanOf(cell); at += 1)
        widths[at] = Math.max(widths[at] ?? NARROWEST_CELL, share);
    });
  }
  const spare = Math.max(0, room - sumOf(widths)) / widths.length;
  return widths.map((width) => width + spare);
}

export const sumOf = (widths: number[]): number => widths.reduce((sum, width) => sum + width, 0);

function rowsIn(part: HtmlElement): HtmlElement[] {
  return part.children.filter(isElement).flatMap((child) => (child.tag === 'tr' ? child : rowsIn(child)));
}

/**
 * A cell may reach over several rows. Those below get an empty one in its place, or all that follows it there would
 * stand under the heading of another column.
 */
export function withFullRows(part: HtmlElement): HtmlElement {
  /** By the column in which they begin. */
  const reaching = new Map<number, { cell: HtmlElement; lastRow: number }>();
  let rowNumber = 0;

  const fill = (row: HtmlElement): HtmlElement => {
    rowNumber += 1;
    const cells: HtmlElement[] = [];
    const continueThoseAbove = () => {
      const above = reaching.get(columnsOf(cells));
      if (!above || above.lastRow < rowNumber) return;
      cells.push({ ...above.cell, children: [], isContinued: true });
      continueThoseAbove();
    };
    for (const cell of row.children.filter(isElement)) {
      continueThoseAbove();
      reaching.set(columnsOf(cells), { cell, lastRow: rowNumber + spanIn(cell, 'rowspan') - 1 });
      cells.push(cell);
    }
    continueThoseAbove();
    return { ...row, children: cells };
  };

  const children = part.children.map((child) => {
    if (!isElement(child)) return child;
    if (child.tag === 'tr') return fill(child);
    return /^t(head|body|foot)$/.test(child.tag) ? withFullRows(child) : child;
  });
  return { ...part, children };
}

function spanIn({ attributes }: HtmlElement, name: 'colspan' | 'rowspan'): number {
  return Math.max(1, Number.parseInt(attributes[name] ?? '', 10) || 1);
}

function isElement(node: HtmlNode): node is HtmlElement {
  return typeof node !== 'string';
}
