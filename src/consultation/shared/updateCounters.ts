import { getConsultationInbox } from '#/core/endpoints';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updateUnreadRecommendationsCount } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';

/** Counts the doctors' recommendations that the member has not read. `phrId` is the member's own person. */
export function updateCounters(phrId: number | string) {
  keyValue.set('mainPhrId', String(phrId));
  return async (dispatch: AppDispatch): Promise<void> => {
    const { code, responseHeaders } = await getConsultationInbox({
      'per-page': 1,
      filter: { recommended: 1, seen_recommendation: 0 },
    });
    const count = Number.parseInt(responseHeaders?.['x-pagination-total-count'] ?? '0', 10);
    if (code === 200 && !Number.isNaN(count)) dispatch(updateUnreadRecommendationsCount(count));
  };
}

/** The same for whoever is signed in. */
export function countRecommendations(): void {
  const ownId = currentMember()?.myPhr?.phr_id;
  if (ownId) Constants.store?.dispatch(updateCounters(ownId));
}
