// A post shows in the feed and on its own screen at once. Neither changes it by itself: both follow these events.
import { events } from '#/core/events';
import type { CommunityId, CommunityPost } from '#/core/records/community';

/** What is new of a post. */
export type PostChange = Pick<CommunityPost, 'post_id'> & Partial<CommunityPost>;

export function addItemToList(item: CommunityPost): void {
  events.emit('addItemListener', { item });
}

export function updateItemInList(item: PostChange): void {
  events.emit('updateItemListener', { item });
}

export function removeItemFromList(post_id: CommunityId): void {
  events.emit('deleteItemListener', { post_id });
}
