import { getPregnancyWeekInfo } from '#/core/endpoints';
import { useReply } from '#/ui/hooks/useReply';

/** What the service says about a week. The last week's stays while the next loads, but not when that fails. */
export function useWeekInfo(week: number) {
  const { data, isLoading, failure, reload } = useReply(
    () => getPregnancyWeekInfo({ filter: { week }, screen_size: '300x300', expand: 'pregnancyWeekTags' }),
    week,
    { keepsLast: true },
  );
  return { info: data?.[0], isLoading, hasFailed: failure !== undefined, reload };
}
