import { useAppSelector } from '#/core/store/store';
import { useReply } from '#/ui/hooks/useReply';
import type { checkCurrentAndLatest, FollowUpState } from './checkCurrentAndLatest';
import { useKnownFollowUp } from './knownFollowUp';

/** What a home says of follow-ups, and whether the servers' word on it is still to come. */
export function useFollowUp(check?: typeof checkCurrentAndLatest): [FollowUpState, isComing: boolean] {
  // A newer consultation may be the follow-up, or bring a reminder of its own.
  const last = useAppSelector((state) => state.consultationInfo.lastConsultationInfo);
  const { data, isLoading } = useReply<FollowUpState>(
    async () => (await check?.()) ?? { code: 200, data: {} },
    `${Boolean(check)} ${last?.consultation_id} ${last?.status}`,
  );
  const booked = useKnownFollowUp();
  const known = booked ? { scheduledConsultation: booked, hasAny: true } : {};
  return [data ?? known, !check || (isLoading && !data)];
}
