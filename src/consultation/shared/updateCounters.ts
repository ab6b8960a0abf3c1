import { getConsultationInbox } from '#/core/endpoints';
import { updateUnreadRecommendationsCount } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';

/** Counts the doctors' recommendations that the member has not read. `phrId` is the member's own person. */
export function updateCounters(phrId: number | string) {
  keyValue.set('mainPhrId', String(phrId));
  return async (dispatch: AppDispatch): Promise<void> => {
    const { responseHeaders } = await getConsultationInbox({
      'per-page': 1,
      filter: { recommended: 1, seen_recommendation: 0 },
    });
    const count = Number.parseInt(responseHeaders?.['x-pagination-total-count'] ?? '0', 10);
    if (!Number.isNaN(count)) dispatch(updateUnreadRecommendationsCount(count));
  };
}
