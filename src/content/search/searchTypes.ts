/** The path of each type under the search server's address, in the order in which the types are offered. */
export const searchTypes = {
  question: 'questions',
  article: 'article-lists',
  video: 'videos',
  location: 'locations',
  drug: 'drugs',
  term: 'terms',
  lab: 'labs-lists',
  news: 'news-article-lists',
  all: 'all',
} as const;

export type SearchType = keyof typeof searchTypes;

/** The type of a single hit. */
export type HitType = Exclude<SearchType, 'all'>;

export const hitTypes = Object.keys(searchTypes).filter((type) => type !== 'all') as HitType[];

export const isSearchType = (value: string): value is SearchType => Object.hasOwn(searchTypes, value);

/** What a request names, and a hit says of itself. */
export const searchIndexName: Record<SearchType, string> = {
  ...searchTypes,
  lab: 'labs',
  news: 'news_articles',
  all: 'all_index',
};

/** The facet by which the results of a type can be narrowed down. */
export const searchFilterAttribute: Record<SearchType, string> = {
  question: 'categories',
  article: 'categories',
  video: 'categories',
  location: 'specialty',
  drug: 'categories',
  term: 'categories',
  lab: 'all',
  news: 'categories',
  all: 'all',
};
