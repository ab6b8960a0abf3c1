import { type RefObject, useEffect, useEffectEvent, useRef, useState } from 'react';

import { isCallCompleted, unheldFate } from '#/consultation/shared/consultationRecord';
import { isInSupportedCountry } from '#/core/countries/countries';
import { useEvent } from '#/core/events';
import type { Consultation } from '#/core/records/consultations';
import type { PhrId, PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { useReply } from '#/ui/hooks/useReply';
import type { QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import {
  fetchLatestConsultation,
  fetchScheduledConsultation,
  getUnReadConsultationsCount,
} from './inboxRequests';

const REFRESH_DELAY = 100;

type List = RefObject<QVPaginatedListHandle<Consultation> | null>;

/** What stands around the inbox's rows, and what keeps both up to date. */
export function useInbox(list: List, phr: PhrPerson | undefined, phrId: PhrId | undefined) {
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  const familyCount = useAppSelector((state) => state.general.unReadRecommendationsCount);
  const last = useAppSelector((state) => state.consultationInfo.lastConsultationInfo);
  const isOwn = Boolean(ownId) && ownId === Number(phr ? phr.phr_id : phrId);
  const whose = !isOwn && phrId ? { phr_id: phrId } : {};

  const latest = useReply(fetchLatestConsultation);
  const current = useReply(fetchScheduledConsultation);
  const count = useReply<number>(async () => (isOwn ? {} : getUnReadConsultationsCount(whose)));
  const [isSupported, setIsSupported] = useState(false);
  useEffect(() => void isInSupportedCountry().then(setIsSupported), []);

  const [asked, setAsked] = useState<{ cancelScheduled?: boolean }>();
  useEvent('refreshInbox', (payload) => setAsked({ ...payload }));
  const refresh = useEffectEvent(() => {
    if (asked?.cancelScheduled) current.update(() => ({}));
    else current.reload();
    list.current?.reloadData();
  });
  useEffect(() => {
    if (!asked) return;
    const timer = setTimeout(() => refresh(), REFRESH_DELAY);
    return () => clearTimeout(timer);
  }, [asked]);

  // As a tab, the inbox stays open while a consultation is held.
  const closedId = last?.status === 'closed' ? last.consultation_id : undefined;
  const knownId = useRef(closedId);
  useEffect(() => {
    if (closedId && closedId !== knownId.current) list.current?.handleFetchData(true);
    knownId.current = closedId;
  }, [closedId, list]);

  return {
    whose,
    isSupported,
    unreadCount: isOwn ? familyCount : (count.data ?? 0),
    scheduledConsultation: current.data?.scheduled,
    lastConsultation: isUnfinishedFor(phr, latest.data) ? latest.data : undefined,
    removeRow(id: number): void {
      list.current?.deleteItemById(id);
      if (latest.data?.consultation_id === id) latest.update(() => ({ consultation_id: id }));
    },
  };
}

function isUnfinishedFor(phr: PhrPerson | undefined, latest: Consultation | undefined): boolean {
  if (!phr?.phr_id || latest?.status !== 'closed') return false;
  return !isCallCompleted(latest) && !unheldFate(latest) && latest.phr?.phr_id === phr.phr_id;
}
