import type { HtmlElement, HtmlNode } from '#/core/utils/htmlTree';

export const spanOf = (cell: HtmlElement): number => spanIn(cell, 'colspan');

export function columnsOf(cells: HtmlElement[]): number {
  return cells.reduce((sum, cell) => sum + spanOf(cell), 0);
}

export function widestRow({ tag, children }: HtmlElement): number {
  const elements = children.filter(isElement);
  return tag === 'tr' ? columnsOf(elements) : Math.max(0, ...elements.map(widestRow));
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
