import { useEffect, useEffectEvent, useState } from 'react';

import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { type Day, getNext30Days, preferredDay } from './days';

/** The days on offer, and the one whose hours show. What the member has chosen meanwhile stays chosen. */
export function useChosenDay(consultation: Consultation, nextShiftDate?: string, chosenBefore?: string) {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const [days] = useState(() => getNext30Days(consultation, subscription));
  const [preferred, setPreferred] = useState<Day>();
  const [chosen, choose] = useState(chosenBefore);

  const prepareListingData = useEffectEvent(() => preferredDay(consultation, days, nextShiftDate));
  useEffect(() => {
    let isWanted = true;
    prepareListingData().then((day = days[0]) => isWanted && setPreferred(day));
    return () => {
      isWanted = false;
    };
  }, [days]);

  return {
    days,
    isLoading: !preferred,
    // It comes to stand second in view.
    firstItem: preferred ? Math.max(0, days.indexOf(preferred) - 1) : 0,
    date: chosen ?? preferred?.date,
    choose,
  };
}
