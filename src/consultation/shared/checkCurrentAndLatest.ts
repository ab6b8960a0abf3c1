import { isDue, isRefused, readFollowUps } from '#/consultation/follow_up/advice';
import type { Consultation } from '#/core/records/consultations';
import { asFailure } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';

export type FollowUpState = { scheduledConsultation?: Consultation; advised?: Consultation[] };

/**
 * For the home: the follow-up that is booked, and those that are due, or else the next that a doctor advises. What the
 * member would not have is left out.
 */
export async function checkCurrentAndLatest(): Promise<ApiResponse<FollowUpState>> {
  const read = await readFollowUps();
  if (!read.data) return asFailure(read);
  const { booked: scheduledConsultation, advised } = read.data;
  const areRefused = await Promise.all(advised.map(isRefused));
  const wanted = advised.filter((_, place) => !areRefused[place]);
  const due = wanted.filter(isDue);
  const isQuiet = due.length === 0 && !scheduledConsultation;
  return { code: 200, data: { scheduledConsultation, advised: isQuiet ? wanted.slice(0, 1) : due } };
}
