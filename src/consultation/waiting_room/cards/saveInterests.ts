import { cleverTapProfileSet, trackEvent } from '#/core/analytics';
import { addUserInterests, removeUserInterests } from '#/core/endpoints';
import { events } from '#/core/events';
import type { SubCategory } from '#/core/records/content';
import type { ApiResponse } from '#/core/service/serviceClient';
import { keyValue } from '#/platform/keyValue';
import { push } from '#/platform/push';
import { showAllResponseMessage } from '#/ui/overlays/responses';

type Choice = {
  /** As they were read, with what the member followed then. */
  allInterests: SubCategory[];
  /** The ids of those that the member has turned on or off since. */
  flipped: number[];
  userId?: number | string;
  /** The name of the analytics event. */
  event: string;
};

export const isChosen = ({ sub_category_id, isMemberInterested }: SubCategory, flipped: number[]): boolean =>
  Boolean(isMemberInterested) !== flipped.includes(sub_category_id);

/** The phone follows the member's choice at once, whatever the server says to it. */
export async function saveInterests({ allInterests, flipped, userId, event }: Choice): Promise<void> {
  const changed = allInterests.filter(({ sub_category_id }) => flipped.includes(sub_category_id));
  const added = changed.filter((one) => !one.isMemberInterested).map((one) => one.sub_category_id);
  const removed = changed.filter((one) => one.isMemberInterested).map((one) => one.sub_category_id);
  const chosen = allInterests
    .filter((one) => isChosen(one, flipped))
    .map((one) => ({ ...one, isMemberInterested: true }));

  const saving = addRemoveInterests(removed, added, userId);
  keyValue.set('MemberInterests', JSON.stringify(chosen));
  for (const id of removed) push.unsubscribe(`category_${id}`);
  for (const id of added) push.subscribe(`category_${id}`);
  for (const id of added) trackEvent('Saved Interest', { id: String(id) });
  trackEvent(event);
  cleverTapProfileSet({ Interests: JSON.stringify(chosen.map((one) => one.name_arabic)) });

  const { removeResponse, addResponse } = await saving;
  if (addResponse && addResponse.code !== 200) showAllResponseMessage(addResponse);
  else if (removeResponse && removeResponse.code !== 204) showAllResponseMessage(removeResponse);
  else events.emit('changeInterests', chosen);
}

async function addRemoveInterests(removed: number[], added: number[], member_id?: number | string) {
  const send = (request: (payload: object) => Promise<ApiResponse>, sub_category_ids: number[]) =>
    sub_category_ids.length > 0 ? request({ member_id, sub_category_ids }) : null;
  const removeResponse = await send(removeUserInterests, removed);
  return { removeResponse, addResponse: await send(addUserInterests, added) };
}
