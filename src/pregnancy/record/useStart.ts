import { useState } from 'react';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { settleDueDate, settleStart } from '#/pregnancy/shared/startDay';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';

type Told = { lastPeriod?: string; due?: string };

/** What a mother tells of the beginning of her pregnancy. A due date that an ultrasound gave wins over her last period. */
export function useStart() {
  const pregnancy = usePregnancy();
  const recordedDay = dateOfDay(pregnancy?.date_of_last_period_first_day);
  const recorded = recordedDay && isoDay(recordedDay);
  const [told, setTold] = useState<Told>({});
  const { due, lastPeriod = recorded } = told;

  // It may end while the screen is open. Its day must not begin it again.
  const [followed, setFollowed] = useState(pregnancy);
  if (followed !== pregnancy) {
    setFollowed(pregnancy);
    if (!pregnancy) setTold({});
  }

  return {
    due,
    lastPeriod,
    isKnown: Boolean(due ?? lastPeriod),
    tell: (part: Told) => setTold({ ...told, ...part }),
    forget: () => setTold({}),
    /** The day from which to count. Nothing while she isn't sure. */
    settle: async () =>
      due ? settleDueDate(due, recorded) : lastPeriod && settleStart(lastPeriod, recorded),
  };
}
