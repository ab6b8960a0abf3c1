import { getUnreadMessages, lastMessageAt, unreadIn } from '#/consultation/chat/history/unreadMessages';
import { isStillFollowed, mayFollowUp } from '#/consultation/follow_up/advice';
import { isRecommended } from '#/consultation/shared/consultationRecord';
import { type Consultation, heldAt, recommendedAt } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { serverNow } from '#/core/session/serverClock';
import { localMoment } from '#/core/utils/moments';
import { within } from '#/core/utils/within';
import { lastIds } from '#/platform/storage/lastIds';
import { hasOpenChat } from './openChat';

/** The rest of the home does not wait longer for the chats. */
const PATIENCE = 3000;

/** Nobody waits longer for a recommendation that a doctor has forgotten. */
const AWAITED_FOR = 3 * 86_400_000;

/** Of one consultation. With neither, its recommendation is awaited. */
export type News = { consultation: Consultation; hasMessage: boolean; hasAdvice: boolean };

/** The servers know whether the account has read one, and the patient may be on another phone of it. */
export const readHere = lastIds('recommendationsRead');

export const isRecommendationUnread = (record: Consultation): boolean =>
  isRecommended(record) &&
  !readHere.has(record.consultation_id) &&
  (!Number(record.seen_recommendation) || begunHere.has(record.consultation_id));

const isAwaited = (record: Consultation): boolean =>
  !isRecommended(record) &&
  mayFollowUp(record) &&
  serverNow() - localMoment(heldAt(record)).valueOf() < AWAITED_FOR;

/** What its doctor has written last may be unread when the chat ends. */
const hasRecentChat = (record: Consultation): boolean =>
  hasOpenChat(record) || Boolean(record.offlineChatService && isStillFollowed(record));

/** What doctors have written and nobody has read, and what they are still to write. The newest comes first. */
export async function findNews(rows: Consultation[]): Promise<News[]> {
  const chats = (await within(PATIENCE, getUnreadMessages(rows.some(hasRecentChat)))) ?? {};
  return rows
    .map((consultation) => {
      const hasMessage = hasRecentChat(consultation) && unreadIn(chats, consultation) > 0;
      const hasAdvice = isRecommendationUnread(consultation) && isStillFollowed(consultation);
      const writtenAt = hasMessage ? lastMessageAt(chats, consultation) : undefined;
      const at = writtenAt ?? localMoment(recommendedAt(consultation)).valueOf();
      return { consultation, hasMessage, hasAdvice, at };
    })
    .filter((one) => one.hasMessage || one.hasAdvice || isAwaited(one.consultation))
    .sort((one, other) => other.at - one.at);
}
