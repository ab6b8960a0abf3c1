import { useState } from 'react';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isoDay } from '#/core/utils/dates';
import { dateOfDay } from '#/core/utils/days';
import { settleDueDate, settleStart } from '#/pregnancy/shared/startDay';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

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
    settle: async () => {
      if (pregnancy?.id && !(await stillRuns())) return undefined;
      return due ? settleDueDate(due, recorded) : lastPeriod && settleStart(lastPeriod, recorded);
    },
  };
}

/** Another phone may have recorded its end meanwhile, and a correction would begin it again. */
async function stillRuns(): Promise<boolean> {
  const response = await readMember();
  if (response.code !== 200) showAllResponseMessage(response);
  else if (Constants.store?.getState().pregnancy) return true;
  else QVAlert.show({ title: t('endedOnAnotherPhone') });
  return false;
}
