import { isRefused, mayFollowUp } from '#/consultation/follow_up/advice';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { getLatestConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';

export type FollowUpState = { scheduledConsultation?: Consultation; latestConsWithReminder?: Consultation };

/** For the home: the follow-up that is booked, or else the last consultation, if its doctor has asked for one. */
export async function checkCurrentAndLatest(): Promise<ApiResponse<FollowUpState>> {
  const booked = await fetchScheduledConsultation();
  if (!booked.data) return asFailure(booked);
  if (booked.data.scheduled) return { code: 200, data: { scheduledConsultation: booked.data.scheduled } };

  const { code, data: last } = await getLatestConsultation({
    expand: 'location,recommendationInfo,phr,serviceQuestion',
  });
  const isAdvised = code === 200 && last?.recommendationInfo?.reminder && mayFollowUp(last);
  const isWanted = isAdvised && !(await isRefused(last));
  return { code: 200, data: isWanted ? { latestConsWithReminder: last } : {} };
}
