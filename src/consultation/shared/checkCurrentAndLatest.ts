import { isRefused, readFollowUps } from '#/consultation/follow_up/advice';
import type { Consultation } from '#/core/records/consultations';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';

export type FollowUpState = { scheduledConsultation?: Consultation; latestConsWithReminder?: Consultation };

/** For the home: the follow-up that is booked, or else the first that a doctor advises, unless the member would not have it. */
export async function checkCurrentAndLatest(): Promise<ApiResponse<FollowUpState>> {
  const read = await readFollowUps();
  if (!read.data) return asFailure(read);
  const { booked, advised } = read.data;
  if (booked) return { code: 200, data: { scheduledConsultation: booked } };
  for (const one of advised)
    if (!(await isRefused(one))) return { code: 200, data: { latestConsWithReminder: one } };
  return { code: 200, data: {} };
}
