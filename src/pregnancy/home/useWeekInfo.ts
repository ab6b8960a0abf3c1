import { useState } from 'react';

import { getPregnancyWeekInfo } from '#/core/endpoints';
import type { PregnancyWeek } from '#/core/records/pregnancy';
import { useReply } from '#/ui/hooks/useReply';

/** What the service says about a week. The last week's stays while the next loads, but not when that fails. */
export function useWeekInfo(week: number) {
  const [info, setInfo] = useState<PregnancyWeek>();
  const { isLoading, failure, reload } = useReply(
    () => getPregnancyWeekInfo({ filter: { week }, screen_size: '300x300', expand: 'pregnancyWeekTags' }),
    week,
    { onData: (weeks) => setInfo(weeks[0]), onFailure: () => setInfo(undefined) },
  );
  return { info, isLoading, hasFailed: failure !== undefined, reload };
}
