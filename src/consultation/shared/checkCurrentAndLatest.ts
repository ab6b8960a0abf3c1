import { isDue, isRefused, readFollowUps } from '#/consultation/follow_up/advice';
import type { Consultation } from '#/core/records/consultations';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';

export type FollowUpState = { scheduledConsultation?: Consultation; latestConsWithReminder?: Consultation };

/**
 * For the home: the follow-up that is booked, and the first that a doctor advises, unless the member would not have it.
 * Beside a booked one only what is due.
 */
export async function checkCurrentAndLatest(): Promise<ApiResponse<FollowUpState>> {
  const read = await readFollowUps();
  if (!read.data) return asFailure(read);
  const { booked: scheduledConsultation, advised } = read.data;
  for (const one of advised) {
    const isWanted = (!scheduledConsultation || isDue(one)) && !(await isRefused(one));
    if (isWanted) return { code: 200, data: { scheduledConsultation, latestConsWithReminder: one } };
  }
  return { code: 200, data: { scheduledConsultation } };
}
