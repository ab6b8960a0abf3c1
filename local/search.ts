/*
 * Imitates a search server over the service's own data. For each request `hitsOf` builds the
 * indexes afresh, so a question that has just been answered can be found at once. Each query then
 * goes through `matches` for its words, through the facet filters, and is cut to a page.
 */
import { Hono } from 'hono';

import { articles, news, videos } from './data/content';
import { commercialDrugs } from './data/drugs';
import { labs } from './data/labs';
import { locations } from './data/locations';
import { terms } from './data/terms';
import { normalised, type Row } from './query';
import { questionRecord } from './questions/records';
import { answer, type Text } from './reply';
import type { World } from './world';

const PAGE_SIZE = 20;

/** The server keeps everything in Arabic and without markup. */
const plain = (shown?: Text | string): string =>
  (typeof shown === 'object' ? shown.ar : (shown ?? '')).replace(/<[^>]+>/g, '');

/** A record as the search server hands it out, with the name of its index. */
const hit = (index: string, row: Row, details: Row): Row => ({
  ...row,
  ...details,
  _index: index,
  objectID: String(row.id),
});

/**
 * Falls back to an empty text, which the facet counts later skip.
 */
const topicOf = (row: Row) => ((row.subCategory as Row | undefined)?.name_ar as string | undefined) ?? '';

function hitsOf(world: World): Record<string, Row[]> {
  // The keys are the index names that a query gives in `indexName`. Questions without an answer
  // stay out.
  const indexes: Record<string, Row[]> = {
    questions: world.questions
      .filter((row) => row.answers.length > 0)
      .map((row) =>
        hit('questions', questionRecord(row), {
          title: plain(row.title),
          body: plain(row.body),
          categories: topicOf(row),
        }),
      ),
    'article-lists': articles.map((row) =>
      hit('article-lists', row, {
        title: row.name_ar,
        body_brief: plain(row.bodyBrief),
        categories: topicOf(row),
      }),
    ),
    news_articles: news.map((row) =>
      hit('news_articles', row, {
        article_id: row.id,
        title: row.name_ar,
        description_ar: plain(row.bodyBrief),
        categories: topicOf(row),
      }),
    ),
    videos: videos.map((row) =>
      hit('videos', row, { title: row.name_ar, body_clean: plain(row.bodyBrief), categories: topicOf(row) }),
    ),
    labs: labs.map((row) => hit('labs', row, { description_ar_clean: plain(row.definition) })),
    terms: terms.map((row) =>
      hit('terms', row, {
        description_ar_clean: plain(row.definition),
        image_url: row.imageUrl,
        categories: topicOf(row),
      }),
    ),
    drugs: commercialDrugs.map((row) =>
      hit('drugs', row, {
        description_ar_clean: plain(row.drug?.information),
        image_url: row.imageUrl,
        categories: topicOf(row.drug ?? {}),
      }),
    ),
    locations: locations.map((row) =>
      hit('locations', row, { specialty_name: row.specialty?.name_ar ?? '' }),
    ),
  };
  // In the index of everything the types take turns.
  const placed = Object.values(indexes).flatMap((rows) => rows.map((row, place) => ({ row, place })));
  // The sort is stable, so the first row of each index comes first, in the order of the indexes,
  // then each second row, and so on. A row keeps its own index name in `_index`.
  return { ...indexes, all_index: placed.sort((a, b) => a.place - b.place).map(({ row }) => row) };
}

/**
 * A match within these fields alone puts a row ahead of those that need the longer texts.
 */
const NAME_FIELDS = ['title', 'name_ar', 'name_en'];
const TEXT_FIELDS = ['categories', 'specialty_name', 'body_brief', 'description_ar', 'description_ar_clean'];

/** The rows that hold every word, first those that have them in their name. */
function matches(rows: Row[], query: string): Row[] {
  // Splitting an empty text gives one empty word, which every text contains, so a blank query
  // finds all rows.
  const words = normalised(query).split(/\s+/);
  // The fields are joined before the test, so the words may be spread over several of them. A
  // missing field adds an empty text.
  const holding = (fields: string[]) =>
    rows.filter((row) => {
      const said = normalised(fields.map((field) => row[field]).join(' '));
      return words.every((word) => said.includes(word));
    });
  // The second pass finds the name matches again; the set keeps each row once, at its earlier
  // place.
  return [...new Set([...holding(NAME_FIELDS), ...holding([...NAME_FIELDS, ...TEXT_FIELDS])])];
}

type SearchQuery = {
  indexName?: string;
  params?: { query?: string; page?: number; facets?: string[] | string; facetFilters?: unknown[] };
};

/**
 * A facet may be a record, which counts by its Arabic name. Null or a missing field gives an empty
 * text.
 */
const facetValue = (row: Row, facet: string): string => {
  const value = row[facet];
  return typeof value === 'object' && value !== null ? String((value as Row).name_ar) : String(value ?? '');
};

/** The search server: a list of queries in, a result for each out. */
export function searchServer(world: World) {
  const routes = new Hono();

  routes.post('/:type', async (c) => {
    const queries = await c.req.json<SearchQuery[]>();
    const indexes = hitsOf(world);
    // A query without an index name searches the mixed index, and an unknown name gives an empty
    // result.
    const results = queries.map(({ indexName = 'all_index', params = {} }) => {
      const { query = '', page = 0, facets = [], facetFilters = [] } = params;
      // Nested groups are flattened into one list, and a row passes when it meets any one of them.
      const chosen = facetFilters.flat().map(String);
      const matching = matches(indexes[indexName] ?? [], query);
      const found = matching.filter(
        (row) =>
          chosen.length === 0 ||
          chosen.some((filter) => {
            // The value may itself contain colons: `categories:a:b` asks for `a:b` in
            // `categories`.
            const [facet = '', ...value] = filter.split(':');
            return facetValue(row, facet) === value.join(':');
          }),
      );
      // Counted before the facet filters apply, so choices that were not picked keep their
      // numbers. Rows with the values a, b, a give `{ a: 2, b: 1 }`.
      const counts = Object.fromEntries(
        [facets].flat().map((facet) => {
          const values = matching.map((row) => facetValue(row, facet)).filter(Boolean);
          return [
            facet,
            Object.fromEntries(values.map((value) => [value, values.filter((one) => one === value).length])),
          ];
        }),
      );
      // Pages count from 0: with 45 found there are 3 pages, and page 2 holds the last 5.
      return {
        index: indexName,
        query,
        hits: found.slice(page * PAGE_SIZE, (page + 1) * PAGE_SIZE),
        nbHits: found.length,
        page,
        nbPages: Math.ceil(found.length / PAGE_SIZE),
        hitsPerPage: PAGE_SIZE,
        facets: counts,
      };
    });
    return answer(c, { results });
  });

  return routes;
}
