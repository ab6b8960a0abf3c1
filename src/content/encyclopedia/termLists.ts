import {
  getDrugs,
  getDrugsCommerical,
  getDrugsCommericalSearch,
  getDrugsSearch,
  getTermSearch,
  getTerms,
} from '#/core/endpoints/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { isPregnancyApp } from '#/core/settings/edition';
import { html2Plain } from '#/core/utils/html';

export const PAGE_SIZE = 50;
export const DRUGS = 10;
const ALLERGIES = 14;

const TYPE_NAMES: Record<number, string> = {
  10: 'Drugs',
  1: 'Diseases',
  11: 'Symptoms',
  13: 'Surgeries',
  14: 'Allergies',
};

/** What the analytics call a list. */
export const termTypeNameOf = (termTypeId: number | string): string => TYPE_NAMES[Number(termTypeId)] ?? '';

const KINDS = {
  term: { list: getTerms, search: getTermSearch, idField: 'term_id' },
  commercial: { list: getDrugsCommerical, search: getDrugsCommericalSearch, idField: 'drug_commercial_id' },
  drug: { list: getDrugs, search: getDrugsSearch, idField: 'drug_id' },
} as const;

type EntryKind = keyof typeof KINDS;

export type ListQuery = { kind: EntryKind; termTypeId: number | string; keyword: string; letter: string };

/** Ids of brands and of drugs overlap, so a row says which of them it is. */
export type ListRow = { kind: EntryKind; id: number; name: string; name_en: string };

type ServerRow = { [Id in 'id' | (typeof KINDS)[EntryKind]['idField']]?: number } & {
  [Name in 'name' | 'name_ar' | 'name_en']?: string | null;
};

export async function readRows(query: ListQuery, offset: number): Promise<ApiResponse<ListRow[]>> {
  const { kind, keyword } = query;
  const { list, search, idField } = KINDS[kind];
  const payload = { ...conditionsOf(query), page: Math.ceil(offset / PAGE_SIZE) + 1, 'per-page': PAGE_SIZE };
  const response: ApiResponse<ServerRow[]> = await (keyword ? search : list)(payload);
  const rows = response.code === 200 ? (response.data ?? []) : [];
  return {
    ...response,
    data: rows.map((row) => ({
      kind,
      id: Number(keyword ? row.id : row[idField]),
      name: keyword ? html2Plain(row.name_ar) : (row.name ?? ''),
      name_en: html2Plain(row.name_en),
    })),
  };
}

function conditionsOf({ kind, termTypeId, keyword, letter }: ListQuery): object {
  const keepsToTopics = isPregnancyApp() && Number(termTypeId) !== ALLERGIES;
  const scope = {
    ...(kind === 'term' && { term_type_id: termTypeId }),
    ...(keepsToTopics && { sub_category_id: Constants.pregnancySubCategory }),
  };
  if (keyword) return { ...scope, q: keyword, elastic: true };
  if (kind === 'term') return { filter: scope, ...(letter && { filter_letter: letter }) };
  return { ignoreServiceCategory: 1, ...(letter && { letter }) };
}
