import { useEffect, useEffectEvent, useState } from 'react';
import { removeItemFromList } from '#/community/post/listEvents';
import { withDeeds } from '#/community/post/postActions';
import { getPostInfo } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import type { CommunityId, CommunityPost } from '#/core/records/community';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** The post of the details: first what was at hand, then what the server says, with all that happens to it since. */
export function usePost(post_id: CommunityId, item: Partial<CommunityPost> | undefined, onGone: () => void) {
  const [atHand, setAtHand] = useState<CommunityPost | undefined>(item && { ...item, post_id });

  const getPost = async () => {
    const reply = await getPostInfo({ post_id });
    if (reply.code !== 200) return reply;
    return reply.data?.post_id === undefined ? { code: 604 } : { ...reply, data: withDeeds(reply.data) };
  };
  const reply = useReply(getPost, post_id, {
    onFailure: (failure) => failure.code !== 404 && showAllResponseMessage(failure),
  });

  const leave = useEffectEvent(() => {
    removeItemFromList(post_id);
    onGone();
  });
  const isGone = reply.failure?.code === 404;
  useEffect(() => {
    if (isGone) leave();
  }, [isGone]);

  useEvent('updateItemListener', ({ item: changed }) => {
    if (!isSameId(changed.post_id, post_id)) return;
    setAtHand((shown) => shown && { ...shown, ...changed });
    reply.update((shown) => ({ ...shown, ...changed }));
  });

  return { post: reply.data ?? atHand, reply };
}
