import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { pushScreen } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { CdmUser } from '#/core/records/programmes';
import { personOf } from '#/core/session/family';
import { localName } from '#/core/text/localName';
import { ownPerson } from '#/phr/shared/useOwnPerson';

/** What a request for enrolments expands, so that their chats can be opened. */
export const ENROLMENT_CHATS = 'chatService,caseManager.avatar,caseManager.specialty,caseManager.country';

export const hasChat = ({ chatService, caseManager }: CdmUser): boolean =>
  Boolean(chatService && caseManager);

/** Opens the chat with a case manager. A reading that is asked for there goes into the record of `phr`. */
export function openCDMCase(enrolment: CdmUser, phr = patientOf(enrolment)): void {
  const { chatService, caseManager } = enrolment;
  if (!chatService) return;
  const params: ChatInfo = {
    cdmChatService: chatService,
    userId: chatService.member_id,
    serviceProvider: 'sendbird',
    dateAdded: chatService.date_added,
    medium: 'chat',
    location: { image: caseManager?.avatar, name: localName(caseManager) },
    country: localName(caseManager?.country),
    groupId: chatService.group_id,
    chatUserId: chatService.chat_user_id,
    patient: { phr, phr_id: phr?.phr_id },
  };
  pushScreen('QVNewChat', params);
}

/** The member, where the enrolment names nobody. */
const patientOf = ({ phr_id }: CdmUser): PhrPerson | undefined =>
  phr_id ? (personOf(phr_id) ?? { phr_id }) : ownPerson();
