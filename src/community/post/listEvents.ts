// A post shows in the feed and on its own screen at once. Neither changes it by itself: both follow these events.
import { events } from '#/core/events';
import type { CommunityId, CommunityPost } from '#/core/records/community';

export function addItemToList(item: CommunityPost): void {
  events.emit('addItemListener', { item });
}

export function updateItemInList(item: CommunityPost): void {
  events.emit('updateItemListener', { item });
}

export function updateValueInListItem<Field extends keyof CommunityPost>(
  attribute: Field,
  value: CommunityPost[Field],
  post_id: CommunityId,
): void {
  events.emit('updateItemValueListener', { post_id, attribute, value });
}

export function removeItemFromList(post_id: CommunityId): void {
  events.emit('deleteItemListener', { post_id });
}

/** What an edit leaves as it is, whatever its answer holds. */
export const REACTIONS = ['liked', 'isSaved', 'like_count', 'comment_count'] as const;

export function afterEdit(shown: CommunityPost, edited: CommunityPost): CommunityPost {
  return { ...edited, ...Object.fromEntries(REACTIONS.map((field) => [field, shown[field]])) };
}
