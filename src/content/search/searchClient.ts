import type { SearchQuery, SearchResult } from '#/core/records/search';
import { Constants } from '#/core/settings/constants';
import { httpFetch } from '#/platform/network/http';
import { type SearchType, searchTypes } from './searchTypes';

const TIME_OUT_MS = 30_000;

/** Searches in one type, and remembers the answers for as long as it lives. The server knows no members. */
export function searchClient(type: SearchType) {
  const url = `${Constants.BASE_SEARCH_URL}/${searchTypes[type]}`;
  const cache = new Map<string, SearchResult[]>();
  return {
    type,
    /** A result for each query, or none at all when the search has failed. */
    async search(queries: SearchQuery[]): Promise<SearchResult[]> {
      const body = JSON.stringify(queries);
      const results = cache.get(body) ?? (await inTime(post(url, body)));
      if (results.length > 0) cache.set(body, results);
      return results;
    },
  };
}

async function post(url: string, body: string): Promise<SearchResult[]> {
  try {
    const response = await httpFetch(url, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body,
    });
    const { results }: { results: SearchResult[] } = await response.json();
    if (!results.every(({ hits }) => Array.isArray(hits))) return [];
    return results.map((result) => ({ ...result, hits: result.hits.filter(Boolean) }));
  } catch {
    // No connection, no JSON, or JSON of another form.
    return [];
  }
}

function inTime(answer: Promise<SearchResult[]>): Promise<SearchResult[]> {
  return new Promise((resolve) => {
    const timer = setTimeout(() => resolve([]), TIME_OUT_MS);
    answer.then((results) => {
      clearTimeout(timer);
      resolve(results);
    });
  });
}
