import { useEffect } from 'react';

import { getPISGroups } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { useReply } from '#/ui/hooks/useReply';

export type GroupCounts = NonNullable<typeof Constants.PIS_GROUP_OBJECT>;

/** The group's members and posts, read again when `key` changes. Until an answer comes, the last known ones stay. */
export function useGroupCounts(key: string): GroupCounts {
  const { data, update } = useReply(() => getPISGroups(Constants.PIS_GROUP_ID()), key, {
    isPublic: true,
  });
  const countPost = (step: number) =>
    update((group) => ({ ...group, post_count: Math.max(0, (group.post_count ?? 0) + step) }));
  useEvent('addItemListener', () => countPost(1));
  useEvent('deleteItemListener', () => countPost(-1));

  const counts = data && { postCount: data.post_count, memberCount: data.member_count };
  useEffect(() => {
    if (counts) Constants.PIS_GROUP_OBJECT = counts;
  });
  return counts ?? Constants.PIS_GROUP_OBJECT ?? {};
}
