import type { RefObject } from 'react';
import { useEvent } from '#/core/events';
import type { CommunityId, CommunityPost } from '#/core/records/community';
import { isSameId } from '#/core/utils/ids';
import type { QVPaginatedListHandle } from '#/ui/lists/QVPaginatedList';
import { type FeedRow, type ListId, POSTS, postIdOf, SAVED } from './lists';

type Feed = QVPaginatedListHandle<FeedRow>;

export function heldPost(feed: Feed | null, id: CommunityId): CommunityPost | undefined {
  return feed?.getRows().find((row): row is CommunityPost => !row.type && isSameId(row.post_id, id));
}

/** Keeps the shown list in step with what happens to its posts, here and on the screens above. */
export function useListEvents(feed: RefObject<Feed | null>, list: ListId): void {
  /** Several activities may be about one post. */
  const remove = (id: CommunityId) => {
    const gone = feed.current?.getRows().filter((row) => isSameId(postIdOf(row), id)) ?? [];
    for (const row of gone) feed.current?.deleteItem(feed.current.getRows().indexOf(row));
  };

  useEvent('addItemListener', ({ item }) => list === POSTS && feed.current?.addItem(item));
  useEvent('deleteItemListener', ({ post_id }) => remove(post_id));
  useEvent('updateItemListener', ({ item }) => {
    const post = heldPost(feed.current, item.post_id);
    if (list === SAVED && item.isSaved === false) remove(item.post_id);
    else if (post) feed.current?.updateItem({ ...post, ...item }, feed.current.getRows().indexOf(post));
  });
}
