import { cleverTapProfileSet } from '#/core/analytics';
import { addUserInterests, getSubCategoriesList, removeUserInterests } from '#/core/endpoints';
import { events } from '#/core/events';
import type { SubCategory } from '#/core/records/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export const getAllInterests = () =>
  getSubCategoriesList({ 'per-page': 50, page: 1, expand: 'isMemberInterested', filter: { interest: 1 } });

export const followedIds = (topics: SubCategory[]): number[] =>
  topics.filter((one) => one.isMemberInterested).map((one) => one.sub_category_id);

export const setProfileInterests = (chosen: SubCategory[]) =>
  cleverTapProfileSet({ Interests: JSON.stringify(chosen.map((one) => one.name_arabic)) });

/**
 * Has the member follow the chosen ones of `topics`, which tell what was followed before. The phone's push topics and
 * the list by which a logout ends them change at once, whatever the server says. A refusal is shown.
 */
export async function saveInterests(topics: SubCategory[], chosenIds: number[], member_id?: number | string) {
  const followed = followedIds(topics);
  const chosen = topics
    .filter((one) => chosenIds.includes(one.sub_category_id))
    .map((one) => ({ ...one, isMemberInterested: true }));
  const added = chosen.map((one) => one.sub_category_id).filter((id) => !followed.includes(id));
  const removed = followed.filter((id) => !chosenIds.includes(id));
  if (added.length + removed.length === 0) return { isSaved: true, chosen, added, removed, held: topics };

  keyValue.set('MemberInterests', JSON.stringify(chosen));
  for (const id of removed) push.unsubscribe(`category_${id}`);
  for (const id of added) push.subscribe(`category_${id}`);
  const send = (request: (payload: object) => Promise<ApiResponse>, sub_category_ids: number[]) =>
    sub_category_ids.length > 0 ? request({ member_id, sub_category_ids }) : undefined;
  const removal = await send(removeUserInterests, removed);
  const addition = await send(addUserInterests, added);

  const failedRemoval = removal?.code === 204 ? undefined : removal;
  const failedAddition = addition?.code === 200 ? undefined : addition;
  const failure = failedAddition ?? failedRemoval;
  if (failure) showAllResponseMessage(failure);
  else events.emit('changeInterests', chosen);
  /** What the server has taken all the same. */
  const taken = [...(failedRemoval ? [] : removed), ...(failedAddition ? [] : added)];
  const held = topics.map((one) =>
    taken.includes(one.sub_category_id) ? { ...one, isMemberInterested: !one.isMemberInterested } : one,
  );
  return { isSaved: !failure, chosen, added, removed, held };
}

/** Ends the pushes about the topics that the phone has stored, which tell of the member's health. */
export async function leaveInterestTopics(): Promise<void> {
  const followed = await storedValue<SubCategory[]>('MemberInterests');
  for (const topic of followed ?? []) push.unsubscribe(`category_${topic.sub_category_id}`);
}
