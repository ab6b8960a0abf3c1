import { getUnreadMessages, unreadIn } from '#/consultation/chat/history/unreadMessages';
import { isWithinFollowUpDays } from '#/consultation/follow_up/advice';
import { isRecommended } from '#/consultation/shared/consultationRecord';
import type { Consultation } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { within } from '#/core/utils/within';
import { lastIds } from '#/platform/storage/lastIds';
import { hasOpenChat } from './openChat';

/** The rest of the home does not wait longer for the chats. */
const PATIENCE = 3000;

export type Unread = { consultation: Consultation; isMessage: boolean };

/** The servers know whether the account has read one, and the patient may be on another phone of it. */
export const readHere = lastIds('recommendationsRead');

export const isRecommendationUnread = (record: Consultation): boolean =>
  isRecommended(record) &&
  !readHere.has(record.consultation_id) &&
  (!Number(record.seen_recommendation) || begunHere.has(record.consultation_id));

/** The chats in which a doctor has written what nobody has read, the newest first. */
export async function findUnreadChats(rows: Consultation[]): Promise<Consultation[]> {
  const chats = rows.filter(hasOpenChat);
  const read = await within(PATIENCE, getUnreadMessages(chats.length > 0));
  return chats.filter((one) => read && unreadIn(read, one) > 0);
}

/** The newest that a doctor has written and nobody has read. A message may be urgent, and comes first. */
export async function findUnread(rows: Consultation[]): Promise<Unread | undefined> {
  const [answered] = await findUnreadChats(rows);
  if (answered) return { consultation: answered, isMessage: true };
  const recommended = rows.find((one) => isRecommendationUnread(one) && isWithinFollowUpDays(one));
  return recommended && { consultation: recommended, isMessage: false };
}
