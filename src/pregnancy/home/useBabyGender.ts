import { useEffect, useState } from 'react';

import type { BabyGender, Pregnancy } from '#/core/records/pregnancy';
import { ShowPregnancyGender } from '#/pregnancy/outcome/ShowPregnancyGender';
import { isLongOverdue, weeksPassed } from '#/pregnancy/shared/weeks';

const LAST_WEEK_WITHOUT_QUESTION = 10;

/** The baby's gender, as the record has it or as the mother has just answered. She is asked while it is unknown. */
export function useBabyGender(pregnancy: Pregnancy | null, mayAsk: boolean): BabyGender | undefined {
  const [answer, setAnswer] = useState<{ id: number; gender: BabyGender }>();
  const gender = pregnancy?.baby_gender || (answer?.id === pregnancy?.id ? answer?.gender : undefined);

  useEffect(() => {
    const id = pregnancy?.id;
    if (!id || gender || !mayAsk || isLongOverdue(pregnancy)) return;
    if (weeksPassed(pregnancy) <= LAST_WEEK_WITHOUT_QUESTION) return;
    ShowPregnancyGender(id, (answered) => setAnswer({ id, gender: answered }));
  }, [pregnancy, gender, mayAsk]);

  return gender;
}
