import { useEffect } from 'react';

import type { Pregnancy } from '#/core/records/pregnancy';
import { ShowPregnancyGender } from '#/pregnancy/outcome/ShowPregnancyGender';
import { isLongOverdue, weeksPassed } from '#/pregnancy/shared/weeks';

const LAST_WEEK_WITHOUT_QUESTION = 10;

/** Asks a mother for the baby's gender while her record has none. */
export function useGenderQuestion(pregnancy: Pregnancy | null, mayAsk: boolean): void {
  useEffect(() => {
    if (!pregnancy?.id || pregnancy.baby_gender || !mayAsk || isLongOverdue(pregnancy)) return;
    if (weeksPassed(pregnancy) > LAST_WEEK_WITHOUT_QUESTION) ShowPregnancyGender(pregnancy.id);
  }, [pregnancy, mayAsk]);
}
