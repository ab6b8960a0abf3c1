import { getConsultationInbox } from '#/core/endpoints';
import type { PhrId } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updateUnreadRecommendationsCount } from '#/core/store/actions';
import type { AppDispatch } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';

/** How many of the doctors' recommendations nobody has read: those of the family, or of one person. */
export async function getUnReadConsultationsCount(
  whose: { phr_id?: PhrId } = {},
): Promise<ApiResponse<number>> {
  const response = await getConsultationInbox({
    'per-page': 1,
    filter: { recommended: 1, seen_recommendation: 0, ...whose },
  });
  return { ...response, data: Number(response.responseHeaders?.['x-pagination-total-count']) || 0 };
}

/** Counts them for the store. `phrId` is the member's own person. */
export function updateCounters(phrId: number | string) {
  keyValue.set('mainPhrId', String(phrId));
  return async (dispatch: AppDispatch): Promise<void> => {
    const { code, data = 0 } = await getUnReadConsultationsCount();
    if (code === 200) dispatch(updateUnreadRecommendationsCount(data));
  };
}

/** The same for whoever is signed in. */
export function countRecommendations(): void {
  const ownId = currentMember()?.myPhr?.phr_id;
  if (ownId) Constants.store?.dispatch(updateCounters(ownId));
}
