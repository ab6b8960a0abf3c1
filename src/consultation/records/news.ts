import {
  type ChatNews,
  channelOf,
  newsAfter,
  readChatsSoon,
  unreadIn,
} from '#/consultation/chat/history/unreadMessages';
import { isStillFollowed, mayFollowUp } from '#/consultation/follow_up/advice';
import { isRecommended } from '#/consultation/shared/consultationRecord';
import { type Consultation, heldAt, recommendedAt } from '#/core/records/consultations';
import type { CdmUser } from '#/core/records/programmes';
import { begunHere } from '#/core/session/begunHere';
import { serverNow } from '#/core/session/serverClock';
import { localName } from '#/core/text/localName';
import { localMoment, momentOf } from '#/core/utils/moments';
import { lastIds } from '#/platform/storage/lastIds';

/** Nobody waits longer for a recommendation that a doctor has forgotten. */
const AWAITED_FOR = 3 * 86_400_000;

/** Of one consultation. With neither, its recommendation is awaited. */
export type News = {
  consultation: Consultation;
  ofChat?: ChatNews;
  /** The member's own, which may have been a question or a thank-you. */
  unanswered?: string;
  hasAdvice: boolean;
  /** Its doctor has written, and `consultation` says who, when and about whom. */
  programme?: CdmUser;
};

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

/** What doctors have written and nobody has read, and what they are still to write. The newest comes first. */
export async function findNews(rows: Consultation[]): Promise<News[]> {
  const chats = await readChatsSoon(rows);
  const ofConsultations = rows.map((consultation) => {
    const ofChat = newsAfter(chats, consultation);
    const hasAdvice = isRecommendationUnread(consultation) && isStillFollowed(consultation);
    const chat = ofChat && channelOf(chats, consultation.consultation_id);
    const unanswered = ofChat === 'lastMessageUnanswered' ? chat?.lastMessage : undefined;
    const at = chat?.lastMessageAt ?? localMoment(recommendedAt(consultation)).valueOf();
    return { consultation, ofChat, unanswered, hasAdvice, at };
  });
  const ofProgrammes = chats.programmes
    .filter(({ chatService }) => unreadIn(chats, chatService?.group_id) > 0)
    .map((programme) => newsOf(programme, channelOf(chats, programme.chatService?.group_id)?.lastMessageAt));
  return [
    ...ofConsultations.filter((one) => one.ofChat || one.hasAdvice || isAwaited(one.consultation)),
    ...ofProgrammes,
  ].sort((one, other) => other.at - one.at);
}

const newsOf = (programme: CdmUser, at = 0): News & { at: number } => ({
  consultation: {
    consultation_id: programme.tw_user_patient_category_id,
    phr_id: programme.phr_id,
    location: { name: localName(programme.caseManager), image: programme.caseManager?.avatar },
    date_added: momentOf(at),
  },
  ofChat: 'newMessageFromDoctor',
  hasAdvice: false,
  programme,
  at,
});
