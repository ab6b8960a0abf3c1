import { useRef, useState } from 'react';
import { afterEdit, REACTIONS, updateValueInListItem } from '#/community/post/listEvents';
import { getPostInfo } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import type { CommunityId, CommunityPost } from '#/core/records/community';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** The post of the details: first what was at hand, then what the server says, with all that happens to it since. */
export function usePost(post_id: CommunityId, item: Partial<CommunityPost> | undefined, onGone: () => void) {
  const [post, setPost] = useState<CommunityPost | undefined>(item && { ...item, post_id });
  /** What the member has done while the post was being read, of which the answer does not know. */
  const meanwhile = useRef<Partial<CommunityPost>>({});

  const getPost = async () => {
    meanwhile.current = {};
    const reply = await getPostInfo({ post_id });
    return reply.code === 200 && reply.data?.post_id === undefined ? { code: 604 } : reply;
  };

  const reply = useReply(getPost, post_id, {
    onData(read) {
      const known = { ...read, ...meanwhile.current };
      setPost(known);
      for (const field of REACTIONS) updateValueInListItem(field, known[field], known.post_id);
    },
    onFailure: (failure) => (failure.code === 404 ? onGone() : showAllResponseMessage(failure)),
  });

  useEvent('updateItemListener', ({ item: edited }) => {
    if (isSameId(edited.post_id, post_id)) setPost((shown) => shown && afterEdit(shown, edited));
  });
  useEvent('updateItemValueListener', ({ post_id: changedId, attribute, value }) => {
    if (!isSameId(changedId, post_id)) return;
    meanwhile.current = { ...meanwhile.current, [attribute]: value };
    setPost((shown) => shown && { ...shown, [attribute]: value });
  });

  return { post, reply };
}
