import { useState } from 'react';

import { getProducts } from '#/core/endpoints';
import type { EcommerceProduct, StoreRefusal } from '#/core/records/store';
import type { ApiResponse } from '#/core/service/serviceClient';
import { useReply } from '#/ui/hooks/useReply';

export type Filter = { field: string; value: string; conditionType?: 'eq' | 'in' | 'like' | 'from' | 'to' };

export const ENABLED: Filter = { field: 'status', value: '1' };

/** The keys of one group of a search. A product must meet one filter of every group. */
export function filterGroup(group: number, filters: Filter[]): Record<string, string> {
  return Object.fromEntries(
    filters.flatMap((filter, place) =>
      Object.entries(filter).map(([key, value]) => [
        `searchCriteria[filterGroups][${group}][filters][${place}][${key}]`,
        value,
      ]),
    ),
  );
}

/** A store's answer in the form that `useReply` reads: it has worked when it holds what was asked for. */
export function asReply<Data>(answer: unknown, data: Data | undefined): ApiResponse<Data> {
  return data === undefined ? { message: (answer as StoreRefusal).message } : { code: 200, data };
}

export async function readProducts(query: object): Promise<ApiResponse<EcommerceProduct[]>> {
  const answer = await getProducts(query);
  return asReply(answer, answer.items);
}

/** In the store's order. Without a sku nothing is asked: a search without filters finds every product. */
async function readBySku(skus: string[]): Promise<ApiResponse<EcommerceProduct[]>> {
  if (skus.length === 0) return { code: 200, data: [] };
  const filters = skus.map((value): Filter => ({ field: 'sku', value, conditionType: 'in' }));
  return readProducts(filterGroup(0, filters));
}

/** The products of a list of skus. When the list only gets shorter, the others stay and nothing is asked again. */
export function useProducts(skus: string[]) {
  const [asked, setAsked] = useState(skus);
  if (skus.some((sku) => !asked.includes(sku))) setAsked(skus);
  const reply = useReply(() => readBySku(asked), asked.join(), { isPublic: true });
  return { ...reply, data: reply.data?.filter(({ sku }) => skus.includes(String(sku))) };
}
