import { useEffect, useEffectEvent, useState } from 'react';

import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { type Day, offeredDays, preferredDay } from './days';

/** The days on offer, and the one whose hours show. What the member has chosen meanwhile stays chosen. */
export function useChosenDay(consultation: Consultation, nextShiftDate?: string, chosenBefore?: string) {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const [{ days, endsOn, isCut }] = useState(() => offeredDays(consultation, subscription));
  const [preferred, setPreferred] = useState<Day>();
  const [chosen, choose] = useState(chosenBefore);

  const prepareListingData = useEffectEvent(() => preferredDay(consultation, days, nextShiftDate));
  useEffect(() => {
    if (isCut) return;
    let isWanted = true;
    prepareListingData().then((day = days[0]) => isWanted && setPreferred(day));
    return () => {
      isWanted = false;
    };
  }, [days, isCut]);

  return {
    days,
    endsOn,
    isCut,
    isLoading: !preferred && !isCut,
    // It comes to stand second in view.
    firstItem: preferred ? Math.max(0, days.indexOf(preferred) - 1) : 0,
    date: chosen ?? preferred?.date,
    choose,
  };
}
