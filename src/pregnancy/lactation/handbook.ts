/** The handbook's article for each age, by the last day of life that it is meant for. */
const handbook = [
  { lastDay: 30, articleId: 6850 },
  { lastDay: 90, articleId: 6847 },
  { lastDay: 150, articleId: 6854 },
  { lastDay: 360, articleId: 6865 },
  { lastDay: 740, articleId: 6862 },
];

/** The article for a child of so many days; 0 for one who has outgrown the handbook. */
export function handbookArticleId(age: number): number {
  return handbook.find(({ lastDay }) => age <= lastDay)?.articleId ?? 0;
}
