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

export async function saveInterests({ allInterests, flipped, userId, event }: Choice): Promise<void> {
  const chosen = allInterests.filter((one) => isChosen(one, flipped));
  const change = interestChange(followedIds(allInterests), chosen);

  storeInterests(change.chosen);
  const saving = sendInterestChange(change, userId);
  for (const id of change.added) trackEvent('Saved Interest', { id: String(id) });
  trackEvent(event);
  setProfileInterests(chosen);

  if ((await saving).isSaved) events.emit('changeInterests', change.chosen);
}
