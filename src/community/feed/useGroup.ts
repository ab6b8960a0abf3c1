import { useEffect } from 'react';

import { getPISGroups } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updateGroupStatus } from '#/core/store/actions';
import { useAppDispatch } from '#/core/store/store';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export type GroupCounts = NonNullable<typeof Constants.PIS_GROUP_OBJECT>;

/**
 * Reads the group, again when `key` or the member changes, and has the app know whether she belongs to it. Gives its
 * members and posts; until an answer comes, the last known ones stay.
 */
export function useGroup(key: string): GroupCounts {
  const dispatch = useAppDispatch();
  const { data, update } = useReply(() => getPISGroups(Constants.PIS_GROUP_ID()), key, {
    onFailure: (reply) => currentMember() && showAllResponseMessage(reply),
  });
  const isJoined = data && Boolean(data.is_joined);
  useEffect(() => {
    if (isJoined !== undefined) dispatch(updateGroupStatus(isJoined));
  }, [isJoined, dispatch]);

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
