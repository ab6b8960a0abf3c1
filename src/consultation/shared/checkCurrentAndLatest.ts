import { isWithinFollowUpDays } from '#/consultation/follow_up/followUpEntry';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { getLatestConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { isCallCompleted } from './consultationRecord';

export type FollowUpState = { scheduledConsultation?: Consultation; latestConsWithReminder?: Consultation };

/** The follow-up that is booked, or else a consultation whose doctor has asked for one. A failure finds nothing. */
export async function checkCurrentAndLatest(): Promise<FollowUpState> {
  const scheduledConsultation = (await fetchScheduledConsultation()).data?.scheduled;
  if (scheduledConsultation) return { scheduledConsultation };

  const { code, data: last } = await getLatestConsultation({
    expand: 'location, recommendationInfo, phr, serviceQuestion',
  });
  return code === 200 && last && (await asksForFollowUp(last)) ? { latestConsWithReminder: last } : {};
}

async function asksForFollowUp(last: Consultation): Promise<boolean> {
  if (last.status !== 'closed' || !isCallCompleted(last) || !last.recommendationInfo?.reminder) return false;
  return isWithinFollowUpDays(last) && !(await hiddenBanners(last.consultation_id)).includes('Follow Up');
}
