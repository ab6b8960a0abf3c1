/*
 * Asks the server for a booked follow-up first, and only without one for the latest consultation,
 * which counts if its doctor advised a return that is still possible and wasn't refused.
 */
import { isRefused, mayFollowUp } from '#/consultation/follow_up/advice';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { getLatestConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';

/**
 * At most one of the two is set. Neither means there is nothing to show.
 */
export type FollowUpState = { scheduledConsultation?: Consultation; latestConsWithReminder?: Consultation };

/** For the home: the follow-up that is booked, or else the last consultation, if its doctor has asked for one. */
export async function checkCurrentAndLatest(): Promise<ApiResponse<FollowUpState>> {
  const current = await fetchScheduledConsultation();
  if (!current.data) return asFailure(current);
  const { booked } = current.data;
  if (booked) return { code: 200, data: { scheduledConsultation: booked } };

  const { code, data: last } = await getLatestConsultation({
    expand: 'location,recommendationInfo,phr,serviceQuestion',
  });
  const isAdvised = code === 200 && last?.recommendationInfo?.reminder && mayFollowUp(last);
  // A failed second request ends here as well, as a success with empty data; only the first
  // request's failure reaches the caller. `isRefused` is asked only about advised consultations.
  const isWanted = isAdvised && !(await isRefused(last));
  return { code: 200, data: isWanted ? { latestConsWithReminder: last } : {} };
}
