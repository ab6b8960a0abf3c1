import { useEffect, useEffectEvent, useState } from 'react';

import type { SearchHit, SearchQuery, SearchResult } from '#/core/records/search';
import { readInOrder } from '#/core/service/ledger';
import { toggled } from '#/core/utils/lists';
import { useKeptFresh } from '#/ui/hooks/useKeptFresh';
import { searchClient } from './searchClient';
import { type SearchType, searchFilterAttribute, searchIndexName } from './searchTypes';

/** What is searched for. Without a query nothing is sent. */
type Question = { query?: string; chosen: string[] };

/** What has been found for one question. `page` is the one that is, or was last, asked for. */
type Findings = {
  status: 'asking' | 'answered' | 'failed';
  page: number;
  hits: SearchHit[];
  latest?: SearchResult;
};

const NOTHING_YET: Findings = { status: 'asking', page: 0, hits: [] };

export type InstantSearch = ReturnType<typeof useInstantSearch>;

/** A search with its type, text, chosen facet values and pages. Hits never outlast their question. */
export function useInstantSearch(firstType: SearchType) {
  const [client, setClient] = useState(() => searchClient(firstType));
  const [question, setQuestion] = useState<Question>({ chosen: [] });
  const [{ status, page, hits, latest }, setFindings] = useState(NOTHING_YET);
  const [values, setValues] = useState<string[]>([]);
  const { type } = client;
  const { query, chosen } = question;

  const take = useEffectEvent((results: SearchResult[]) => {
    const [result] = results;
    if (!result) return setFindings({ status: 'failed', page, hits, latest });
    const before = page === 0 ? [] : hits;
    setFindings({ status: 'answered', page, hits: [...before, ...result.hits], latest: result });
    if (page === 0) setValues(Object.keys(results.at(-1)?.facets?.[searchFilterAttribute[type]] ?? {}));
  });

  const retry = () => setFindings({ status: 'asking', page, hits, latest });
  const follow = useKeptFresh(() => {
    if (status === 'failed') return retry();
    // Whoever has read on keeps their place.
    if (status !== 'answered' || page > 0) return;
    setClient(searchClient(type));
    retry();
  }, status === 'failed');
  const reading = useEffectEvent((read: () => Promise<SearchResult[]>) =>
    follow(() => readInOrder(['published'], read)),
  );

  useEffect(() => {
    if (status !== 'asking' || question.query === undefined) return;
    let isWanted = true;
    const search = () => client.search(queriesOf(client.type, question, page));
    reading(search).then((results) => isWanted && take(results));
    return () => {
      isWanted = false;
    };
  }, [client, question, page, status]);

  const ask = (change: Partial<Question>) => {
    setQuestion((last) => ({ ...last, ...change }));
    setFindings(NOTHING_YET);
  };
  const isLastPage = page + 1 >= (latest?.nbPages ?? 0) || latest?.hits.length === 0;

  return {
    type,
    query,
    status,
    hits,
    latest,
    isLastPage,
    chosen,
    offered: values.filter((value) => !chosen.includes(value)),
    applyQuery(text: string) {
      setValues([]);
      ask({ query: text });
    },
    toggle: (value: string) => ask({ chosen: toggled(chosen, value) }),
    /** The text stays. Chosen values go, since they belong to one type. */
    changeType(next: SearchType) {
      setClient(searchClient(next));
      setValues([]);
      ask({ chosen: [] });
    },
    fetchNextPage() {
      if (status === 'answered' && !isLastPage)
        setFindings({ status: 'asking', page: page + 1, hits, latest });
    },
    retry,
  };
}

function queriesOf(type: SearchType, { query = '', chosen }: Question, page: number): SearchQuery[] {
  const attribute = searchFilterAttribute[type];
  const filtered = (facetFilters: string[][]) => ({
    indexName: searchIndexName[type],
    params: { query, page, facets: [attribute], facetFilters },
  });
  if (chosen.length === 0) return [filtered([])];
  const narrowed = filtered([chosen.map((value) => `${attribute}:${value}`)]);
  // The narrowed answer knows only the chosen values. A second query keeps the others on offer.
  return page === 0 ? [narrowed, filtered([])] : [narrowed];
}
