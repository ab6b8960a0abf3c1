import {
  followedIds,
  interestChange,
  sendInterestChange,
  setProfileInterests,
  storeInterests,
} from '#/content/shared/interests';
import { trackEvent } from '#/core/analytics';
import { events } from '#/core/events';
import type { SubCategory } from '#/core/records/content';

/** Sends what has changed since `topics` were read. True when something has, and the service has taken it. */
export async function saveInterests(topics: SubCategory[], selection: number[], memberId?: number) {
  const chosen = topics.filter((topic) => selection.includes(topic.sub_category_id));
  const change = interestChange(followedIds(topics), chosen);
  for (const id of change.added) trackEvent('Saved Interest', { id: String(id), memberId });
  if (!(await sendInterestChange(change, memberId)).isSaved) return false;

  const hasChanged = change.added.length + change.removed.length > 0;
  if (hasChanged) {
    await storeInterests(change.chosen);
    events.emit('changeInterests', change.chosen);
  }
  setProfileInterests(chosen);
  return hasChanged;
}
