import { cleverTapProfileSet } from '#/core/analytics';
import { addUserInterests, getSubCategoriesList, removeUserInterests } from '#/core/endpoints';
import type { SubCategory } from '#/core/records/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { storedValue } from '#/core/utils/storedValue';
import { keyValue } from '#/platform/storage/keyValue';
import { push } from '#/platform/vendors/push';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type InterestChange = { chosen: SubCategory[]; added: number[]; removed: number[] };

export const getAllInterests = () =>
  getSubCategoriesList({ 'per-page': 50, page: 1, expand: 'isMemberInterested', filter: { interest: 1 } });

export const followedIds = (topics: SubCategory[]): number[] =>
  topics.filter((one) => one.isMemberInterested).map((one) => one.sub_category_id);

/** How the chosen topics differ from the ids that the server holds. */
export function interestChange(followed: number[], chosen: SubCategory[]): InterestChange {
  const ids = chosen.map((one) => one.sub_category_id);
  return {
    chosen: chosen.map((one) => ({ ...one, isMemberInterested: true })),
    added: ids.filter((id) => !followed.includes(id)),
    removed: followed.filter((id) => !ids.includes(id)),
  };
}

export const storeInterests = (chosen: SubCategory[]) =>
  keyValue.set('MemberInterests', JSON.stringify(chosen));

export const setProfileInterests = (chosen: SubCategory[]) =>
  cleverTapProfileSet({ Interests: JSON.stringify(chosen.map((one) => one.name_arabic)) });

/**
 * The phone's push topics follow the member's choice at once, whatever the server says to it. A refusal is shown.
 * The server may have taken one half all the same: `added` and `removed` of the result are what it took.
 */
export async function sendInterestChange({ added, removed }: InterestChange, userId?: number | string) {
  for (const id of removed) push.unsubscribe(`category_${id}`);
  for (const id of added) push.subscribe(`category_${id}`);

  const { removeResponse, addResponse } = await addRemoveInterests(removed, added, userId);
  const failedAdd = addResponse?.code === 200 ? null : addResponse;
  const failedRemoval = removeResponse?.code === 204 ? null : removeResponse;
  const failure = failedAdd ?? failedRemoval;
  if (failure) showAllResponseMessage(failure);
  return { isSaved: !failure, added: failedAdd ? [] : added, removed: failedRemoval ? [] : removed };
}

/** Ends the pushes about the topics that the phone has stored, which tell of the member's health. */
export async function leaveInterestTopics(): Promise<void> {
  const followed = await storedValue<SubCategory[]>('MemberInterests');
  for (const topic of followed ?? []) push.unsubscribe(`category_${topic.sub_category_id}`);
}

async function addRemoveInterests(removed: number[], added: number[], member_id?: number | string) {
  const send = (request: (payload: object) => Promise<ApiResponse>, sub_category_ids: number[]) =>
    sub_category_ids.length > 0 ? request({ member_id, sub_category_ids }) : null;
  const removeResponse = await send(removeUserInterests, removed);
  return { removeResponse, addResponse: await send(addUserInterests, added) };
}
