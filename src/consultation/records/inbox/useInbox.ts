import { useBookedFollowUp } from '#/consultation/shared/BookedFollowUp';
import { isCallCompleted, unheldFate } from '#/consultation/shared/consultationRecord';
import type { Consultation } from '#/core/records/consultations';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { useReply } from '#/ui/hooks/useReply';
import { useSupportedCountry } from '#/ui/hooks/useSupportedCountry';
import { fetchLatestConsultation, getUnReadConsultationsCount } from './inboxRequests';

/** What stands around the inbox's rows. */
export function useInbox(phr: PhrPerson | undefined, phrId: PhrId | undefined) {
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const familyCount = useAppSelector((state) => state.general.unReadRecommendationsCount);
  const isOwn = Boolean(ownId) && ownId === Number(phr ? phr.phr_id : phrId);
  const whose = !isOwn && phrId ? { phr_id: phrId } : {};

  const latest = useReply(fetchLatestConsultation);
  const count = useReply<number>(async () => (isOwn ? {} : getUnReadConsultationsCount(whose)));

  return {
    whose,
    isSupported: useSupportedCountry() ?? false,
    unreadCount: isOwn ? familyCount : (count.data ?? 0),
    bookedConsultation: useBookedFollowUp(),
    lastConsultation: isUnfinishedFor(phr, latest.data) ? latest.data : undefined,
  };
}

function isUnfinishedFor(phr: PhrPerson | undefined, latest: Consultation | undefined): boolean {
  if (!phr?.phr_id || latest?.status !== 'closed') return false;
  return !isCallCompleted(latest) && !unheldFate(latest) && latest.phr?.phr_id === phr.phr_id;
}
