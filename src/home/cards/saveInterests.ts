import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { addUserInterests, removeUserInterests } from '#/core/endpoints';
import { events } from '#/core/events';
import type { SubCategory } from '#/core/records/content';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { showAllResponseMessage } from '#/ui/overlays/responses';

const idsOf = (topics: SubCategory[]): number[] => topics.map((topic) => topic.sub_category_id);
export const followedIds = (topics: SubCategory[]): number[] =>
  idsOf(topics.filter((topic) => topic.isMemberInterested));

/** Sends what has changed since `topics` were read. True when something has, and the service has taken it. */
export async function saveInterests(topics: SubCategory[], selection: number[], memberId?: number) {
  const followed = followedIds(topics);
  const removed = followed.filter((id) => !selection.includes(id));
  const added = selection.filter((id) => !followed.includes(id));

  const refusal = await addRemoveInterests(added, removed, memberId);
  if (refusal) {
    showAllResponseMessage(refusal);
    return false;
  }

  const interests = topics
    .filter((topic) => selection.includes(topic.sub_category_id))
    .map((topic) => ({ ...topic, isMemberInterested: true }));
  const hasChanged = added.length + removed.length > 0;
  if (hasChanged) {
    await keyValue.set('MemberInterests', JSON.stringify(interests));
    events.emit('changeInterests', interests);
  }
  cleverTapProfileSet({ Interests: JSON.stringify(interests.map((topic) => topic.name_arabic)) });
  return hasChanged;
}

/** Gives the answer that was a refusal, if any. The phone's push topics follow the choice in either case. */
async function addRemoveInterests(added: number[], removed: number[], member_id?: number) {
  for (const id of removed) push.unsubscribe(`category_${id}`);
  const removal = removed.length > 0 && (await removeUserInterests({ member_id, sub_category_ids: removed }));

  for (const id of added) {
    push.subscribe(`category_${id}`);
    trackEvent('Saved Interest', { id: String(id), memberId: member_id });
  }
  const addition = added.length > 0 && (await addUserInterests({ member_id, sub_category_ids: added }));

  if (addition && addition.code !== 200) return addition;
  return removal && removal.code !== 204 ? removal : undefined;
}
