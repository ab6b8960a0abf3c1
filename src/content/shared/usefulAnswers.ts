export type UsefulAnswer = 'notSet' | 'isUseful' | 'notUseful';

/** An item among the stored answers: "article_4880". */
export const itemName = (contentType: string, contentID: number | string): string =>
  `${contentType}_${contentID}`;

/** No digit may follow, or the answer for article 4880 would count for article 48. */
function entryPattern(answer: string, item: string): RegExp {
  return new RegExp(`${answer}_${item.replace(/[^\w ]/g, '\\$&')}(?!\\d)`, 'g');
}

export function storedAnswer(stored: string, item: string): UsefulAnswer {
  if (entryPattern('y', item).test(stored)) return 'isUseful';
  return entryPattern('n', item).test(stored) ? 'notUseful' : 'notSet';
}

/** The stored text with this answer in place of the item's earlier one. */
export function withAnswer(stored: string, item: string, isUseful: boolean): string {
  const others = stored.replace(entryPattern('[yn]', item), '').replaceAll('--', '').trim();
  return `${others}-${isUseful ? 'y' : 'n'}_${item}-`;
}
