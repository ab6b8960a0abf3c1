import { isWithinFollowUpDays } from '#/consultation/follow_up/followUpEntry';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { followUpConsultations } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { asFailure, hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { isSameId } from '#/core/utils/ids';
import { isCallCompleted } from './consultationRecord';

export type FollowUpState = { scheduledConsultation?: Consultation; latestConsWithReminder?: Consultation };

/** The follow-up that is booked, or else a consultation whose doctor has asked for one. */
export async function checkCurrentAndLatest(): Promise<ApiResponse<FollowUpState>> {
  const booked = await fetchScheduledConsultation();
  const scheduledConsultation = booked.data?.scheduled;
  if (scheduledConsultation) return { code: 200, data: { scheduledConsultation } };
  if (!hasAnswered(booked)) return asFailure(booked);

  // Not the last consultation alone: a question that was begun and left since is one, too.
  const closed = await followUpConsultations({
    expand: 'location,recommendationInfo,info,phr,serviceQuestion',
    sort: '-accepted_date',
  });
  if (closed.code !== 200) return asFailure(closed);
  const { data = [] } = closed;
  for (const one of data) {
    if (await asksForFollowUp(one, data)) return { code: 200, data: { latestConsWithReminder: one } };
  }
  return { code: 200, data: {} };
}

/** Until it is booked or declined. */
async function asksForFollowUp(one: Consultation, all: Consultation[]): Promise<boolean> {
  if (!isCallCompleted(one) || !one.recommendationInfo?.reminder || !isWithinFollowUpDays(one)) return false;
  if (
    all.some(({ parent_consultation_id }) =>
      isSameId(parent_consultation_id ?? undefined, one.consultation_id),
    )
  )
    return false;
  return !(await hiddenBanners(one.consultation_id)).includes('Follow Up');
}
