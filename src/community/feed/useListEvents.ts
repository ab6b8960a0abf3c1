import type { RefObject } from 'react';
import { afterEdit } from '#/community/post/listEvents';
import { useEvent } from '#/core/events';
import type { CommunityId, CommunityPost } from '#/core/records/community';
import { isSameId } from '#/core/utils/ids';
import type { QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { ACTIVITY, type FeedRow, type ListId, postIdOf, SAVED } from './lists';

type Feed = QVPaginatedListHandle<FeedRow>;

export function heldPost(feed: Feed | null, id: CommunityId): CommunityPost | undefined {
  return feed?.getRows().find((row): row is CommunityPost => !row.type && isSameId(row.post_id, id));
}

/** Keeps the shown list in step with what happens to its posts, here and on the screens above. */
export function useListEvents(feed: RefObject<Feed | null>, list: ListId): void {
  const change = (id: CommunityId, changed: (post: CommunityPost) => CommunityPost) => {
    const post = heldPost(feed.current, id);
    if (post) feed.current?.updateItem(changed(post), feed.current.getRows().indexOf(post));
  };

  /** Several activities may be about one post. */
  const remove = (id: CommunityId) => {
    const gone = feed.current?.getRows().filter((row) => isSameId(postIdOf(row), id)) ?? [];
    for (const row of gone) feed.current?.deleteItem(feed.current.getRows().indexOf(row));
  };

  useEvent('addItemListener', ({ item }) => feed.current?.addItem(item));
  useEvent('deleteItemListener', ({ post_id }) => remove(post_id));
  useEvent('updateItemListener', ({ item }) => {
    if (list === ACTIVITY) feed.current?.reloadData();
    else change(item.post_id, (post) => afterEdit(post, item));
  });
  useEvent('updateItemValueListener', ({ post_id, attribute, value }) => {
    if (list === SAVED && attribute === 'isSaved' && !value) remove(post_id);
    else change(post_id, (post) => ({ ...post, [attribute]: value }));
  });
}
