import { isWithinFollowUpDays } from '#/consultation/follow_up/followUpEntry';
import { hiddenBanners } from '#/consultation/records/banners/hideBanner';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { followUpConsultations } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { isSameId } from '#/core/utils/ids';
import { isCallCompleted } from './consultationRecord';

export type FollowUpState = { scheduledConsultation?: Consultation; latestConsWithReminder?: Consultation };

/** The follow-up that is booked, or else a consultation whose doctor has asked for one. A failure finds nothing. */
export async function checkCurrentAndLatest(): Promise<FollowUpState> {
  const scheduledConsultation = (await fetchScheduledConsultation()).data?.scheduled;
  if (scheduledConsultation) return { scheduledConsultation };

  // Not the last consultation alone: a question that was begun and left since is one, too.
  const { code, data = [] } = await followUpConsultations({
    expand: 'location,recommendationInfo,info,phr,serviceQuestion',
    sort: '-accepted_date',
  });
  if (code !== 200) return {};
  for (const one of data) if (await asksForFollowUp(one, data)) return { latestConsWithReminder: one };
  return {};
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
