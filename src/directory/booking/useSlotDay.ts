import { useState } from 'react';

import { getBookingSlots } from '#/core/endpoints';
import type { VisitType } from '#/core/records/clinics';
import { isRefusal } from '#/core/service/responses';
import { useAppSelector } from '#/core/store/store';
import { isoDay } from '#/core/time/dates';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** The slots of one doctor, a visit type and a day at a time. Only the answer to the latest request counts. */
export function useSlotDay(locationId: number | string, firstType: VisitType) {
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const [{ type, date }, setAsked] = useState({ type: firstType, date: '' });
  const [wasRefused, setWasRefused] = useState(false);

  const request = () =>
    getBookingSlots({
      location_id: locationId,
      disable_member_check: isMember ? 0 : 1,
      visit_type: type,
      date: date || isoDay(),
    });
  const { data, isLoading, failure, reload } = useReply(request, type, {
    keepsLast: true,
    onFailure(response) {
      if (!isRefusal(response.code)) return;
      setWasRefused(true);
      showAllResponseMessage(response);
    },
  });

  return {
    type,
    /** After a failure the last day stays, unless its slots are those of the other type. */
    day: data,
    isLoading,
    wasRefused,
    /** Present when the server was out of reach. */
    retry: failure && !isRefusal(failure.code) ? reload : undefined,
    /** Without a date: today. */
    load(nextType: VisitType, nextDate?: string | null | false) {
      setAsked({ type: nextType, date: nextDate || '' });
      if (nextType === type) reload();
    },
  };
}
