import { useState } from 'react';

import { getPISGroups } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import { Constants } from '#/core/settings/constants';
import { useReply } from '#/ui/hooks/useReply';

export type GroupCounts = NonNullable<typeof Constants.PIS_GROUP_OBJECT>;

/** The group's members and posts, read again when `key` changes. Until an answer comes, the last known ones stay. */
export function useGroupCounts(key: string): GroupCounts {
  const [counts, setCounts] = useState(knownCounts);
  const change = (fields: GroupCounts) => setCounts(keepCounts(fields));
  const countPost = (step: number) =>
    change({ postCount: Math.max(0, (knownCounts().postCount ?? 0) + step) });

  useReply(() => getPISGroups(Constants.PIS_GROUP_ID()), key, {
    onData: (group) => change({ postCount: group.post_count, memberCount: group.member_count }),
  });
  useEvent('addItemListener', () => countPost(1));
  useEvent('deleteItemListener', () => countPost(-1));

  return counts;
}

const knownCounts = (): GroupCounts => Constants.PIS_GROUP_OBJECT ?? {};

function keepCounts(fields: GroupCounts): GroupCounts {
  Constants.PIS_GROUP_OBJECT = { ...knownCounts(), ...fields };
  return Constants.PIS_GROUP_OBJECT;
}
