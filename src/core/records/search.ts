type Named = { name_ar?: string | null } | null;

/** What the search server has found. `_index` says of which kind it is, and so which fields it has. */
export type SearchHit = {
  _index: string;
  objectID: string;
  id?: number | string;
  article_id?: number | string;
  question_id?: number | string;
  title?: string | null;
  name_ar?: string | null;
  body?: string | null;
  body_brief?: string | null;
  body_clean?: string | null;
  description_ar?: string | null;
  description_ar_clean?: string | null;
  image_url?: string | null;
  drug?: (Named & { id?: number | string }) | null;
  manufacturingCompany?: Named;
  location?: Named;
  subCategory?: Named;
  specialty?: Named;
  country?: Named;
  city?: Named;
};

export type SearchQuery = {
  indexName: string;
  /** Pages count from 0. The filters of an inner list, "attribute:value" each, combine as "or". */
  params: { query: string; page: number; facets: string[]; facetFilters: string[][] };
};

export type SearchResult = {
  hits: SearchHit[];
  nbHits?: number;
  nbPages?: number;
  /** The number of hits, by attribute and value. */
  facets?: Record<string, Record<string, number> | undefined> | null;
};
