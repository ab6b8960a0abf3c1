import { getUnreadMessages, unreadIn } from '#/consultation/chat/history/unreadMessages';
import { isWithinFollowUpDays } from '#/consultation/follow_up/advice';
import type { Consultation } from '#/core/records/consultations';
import { within } from '#/core/utils/within';
import { hasOpenChat } from './openChat';

/** The rest of the home does not wait longer for the chats. */
const PATIENCE = 3000;

export type Unread = { consultation: Consultation; isMessage: boolean };

export const isRecommendationUnread = ({ recommended, seen_recommendation }: Consultation): boolean =>
  Number(recommended) === 1 && !Number(seen_recommendation);

/** The chats in which a doctor has written what nobody has read, the newest first. */
export async function findUnreadChats(rows: Consultation[]): Promise<Consultation[]> {
  const chats = rows.filter(hasOpenChat);
  const messages = await within(PATIENCE, getUnreadMessages(chats.length > 0));
  return chats.filter((one) => messages && unreadIn(messages, one) > 0);
}

/** The newest that a doctor has written and nobody has read. A message may be urgent, and comes first. */
export async function findUnread(rows: Consultation[]): Promise<Unread | undefined> {
  const [answered] = await findUnreadChats(rows);
  if (answered) return { consultation: answered, isMessage: true };
  const recommended = rows.find((one) => isRecommendationUnread(one) && isWithinFollowUpDays(one));
  return recommended && { consultation: recommended, isMessage: false };
}
