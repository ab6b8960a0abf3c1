import { useEffect, useEffectEvent, useState } from 'react';

import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { type Day, getNext30Days, preferredDay } from './days';

const SNAP_MS = 250;
const SELECT_MS = 300;

/** The days on offer, and the one whose hours show. What the member has chosen meanwhile stays chosen. */
export function useChosenDay(consultation: Consultation, nextShiftDate?: string, chosenBefore?: string) {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const [days] = useState(() => getNext30Days(consultation, subscription));
  const [isLoading, setIsLoading] = useState(true);
  const [firstItem, setFirstItem] = useState(0);
  const [preselected, setPreselected] = useState<string>();
  const [chosen, choose] = useState(chosenBefore);

  const prepareListingData = useEffectEvent(() => preferredDay(consultation, days, nextShiftDate));
  useEffect(() => {
    let isWanted = true;
    let timers: ReturnType<typeof setTimeout>[] = [];
    const snapTo = (day: Day) => [
      // It comes to stand second in view.
      setTimeout(() => setFirstItem(Math.max(0, days.indexOf(day) - 1)), SNAP_MS),
      setTimeout(() => setPreselected(day.date), SELECT_MS),
    ];
    prepareListingData().then((day) => {
      if (!isWanted) return;
      setIsLoading(false);
      if (day) timers = snapTo(day);
      else setPreselected(days[0]?.date);
    });
    return () => {
      isWanted = false;
      timers.forEach(clearTimeout);
    };
  }, [days]);

  return { days, isLoading, firstItem, date: chosen ?? preselected, choose };
}
