import { useState } from 'react';
import { type Pregnancy, startOf } from '#/core/records/pregnancy';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { settleDueDate, settleStart } from '#/pregnancy/shared/startDay';
import { usePregnancy } from '#/pregnancy/shared/usePregnancy';
import { lastPeriodBefore } from '#/pregnancy/shared/weeks';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Told = { lastPeriod?: string; due?: string };

/** What a mother tells of the beginning of her pregnancy. A due date that an ultrasound gave wins over her last period. */
export function useStart(toldBefore: Told = {}) {
  const pregnancy = usePregnancy();
  const [told, setTold] = useState(toldBefore);
  const { due, lastPeriod = startOf(pregnancy ?? {}) } = told;

  // It may end while the screen is open. Its day must not begin it again.
  const [followed, setFollowed] = useState(pregnancy);
  if (followed !== pregnancy) {
    setFollowed(pregnancy);
    if (!pregnancy) setTold({});
  }

  return {
    due,
    lastPeriod,
    day: due ? lastPeriodBefore(due) : lastPeriod,
    /** Not entered here: it may be reckoned from her week or an ultrasound, and be the day of no period. */
    isCounted: Boolean(lastPeriod) && told.lastPeriod === toldBefore.lastPeriod,
    isTold: Boolean(due ?? told.lastPeriod),
    isKnown: Boolean(due ?? lastPeriod),
    tell: (part: Told) => setTold({ ...told, ...part }),
    forget: () => setTold({}),
    /** The day from which to count. Nothing while she isn't sure. */
    settle: async () => {
      const running = pregnancy?.id ? await readRunning() : pregnancy;
      if (pregnancy && !running) return undefined;
      const recorded = startOf(running ?? {});
      if (due) return settleDueDate(due, recorded);
      const start = told.lastPeriod ?? recorded;
      return start && settleStart(start, recorded);
    },
  };
}

/** Another phone may have corrected it meanwhile, or recorded its end: a correction would begin it again. */
async function readRunning(): Promise<Pregnancy | null | undefined> {
  const response = await readMember();
  if (response.code !== 200) return void showAllResponseMessage(response);
  const running = Constants.store?.getState().pregnancy;
  if (!running) QVAlert.show({ title: t('endedOnAnotherPhone') });
  return running;
}
