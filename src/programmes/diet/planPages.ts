import { getDietPlans, getPHRSDietPlans } from '#/core/endpoints';
import type { DietPlan } from '#/core/records/diets';
import type { ApiResponse } from '#/core/service/serviceClient';

export const PLAN_EXPANSIONS = 'reviewer,location,recipes,terms,media';
const PAGE_SIZE = 20;

export type PlanFilter = {
  /** Only the plans that have been proposed to the member's persons. */
  filterByUser?: boolean;
  /** Only the plans with a topic whose Arabic name holds this word. */
  filterTerm?: string;
};

/**
 * The `fetchData` of a list of plans. A short page ends a list, and the word is looked for only here: so it reads
 * on until a page's worth has matched, or the server has no more.
 */
export function planPages({ filterByUser, filterTerm }: PlanFilter) {
  const read = (page: number) =>
    filterByUser
      ? getPHRSDietPlans({ expand: `${PLAN_EXPANSIONS},phrs`, page })
      : getDietPlans({ expand: PLAN_EXPANSIONS, page });
  const matches = ({ terms }: DietPlan) =>
    !filterTerm || terms?.some(({ name_ar }) => name_ar?.includes(filterTerm));
  let pagesRead = 0;

  return async (held: number): Promise<ApiResponse<DietPlan[]>> => {
    const found = new Map<number, DietPlan>();
    for (let page = held === 0 ? 1 : pagesRead + 1; ; page += 1) {
      const response = await read(page);
      if (response.code !== 200) return response;
      const rows = response.data ?? [];
      const known = found.size;
      for (const plan of rows) found.set(plan.qvo_diet_plan_id, plan);
      const data = [...found.values()].filter(matches);
      // Beyond its end a server may repeat its last page.
      const isLast = rows.length < PAGE_SIZE || found.size === known;
      if (isLast || data.length >= PAGE_SIZE) {
        pagesRead = page;
        return { ...response, data };
      }
    }
  };
}
