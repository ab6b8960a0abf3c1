import { cleverTapProfileSet } from '#/core/analytics';
import { addUserInterests, getSubCategoriesList, removeUserInterests } from '#/core/endpoints';
import { events } from '#/core/events';
import type { SubCategory } from '#/core/records/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { shuffleArray } from '#/core/utils/lists';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { hasLostLast, isOfLoss, isSpared } from '#/pregnancy/shared/isPregnant';
import { showAllResponseMessage } from '#/ui/overlays/responses';

export const getAllInterests = () =>
  getSubCategoriesList({ 'per-page': 50, page: 1, expand: 'isMemberInterested', filter: { interest: 1 } });

const MOST = 9;

/** A few of them, drawn by lot, to choose from. What is followed already stays as it is. */
export const someToOffer = (topics: SubCategory[]): SubCategory[] =>
  shuffleArray(topics.filter((one) => !isSpared(one.sub_category_id))).slice(0, MOST);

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

async function tellVendor(
  deed: 'subscribe' | 'unsubscribe',
  isMeant: (id: number) => boolean,
): Promise<void> {
  const followed = await storedValue<SubCategory[]>('MemberInterests');
  for (const { sub_category_id: id } of followed ?? []) if (isMeant(id)) push[deed](`category_${id}`);
}

/** Ends the pushes about the topics that the phone has stored, which tell of the member's health. */
export const leaveInterestTopics = () => tellVendor('unsubscribe', () => true);

/** For whoever has lost a child: other women's weeks would go on coming. */
export const leavePregnancyTopics = () => tellVendor('unsubscribe', isOfLoss);

/** She follows them still, and wants them when she is pregnant again. Which had ended is not known: she may have added a child. */
export function returnToPregnancyTopics(): void {
  if (hasLostLast()) tellVendor('subscribe', () => true);
}
