/*
 * Opens the chat with a programme's case manager. openCDMCase maps an enrolment to the params of
 * QVNewChat and takes the patient from the stored user, not from the enrolment.
 */
import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { pushScreen } from '#/core/navigation';
import type { CdmUser } from '#/core/records/programmes';
import { Constants } from '#/core/settings/constants';
import { isRTL } from '#/platform/language';

export const hasChat = ({ chatService, caseManager }: CdmUser): boolean =>
  Boolean(chatService && caseManager);

/**
 * There is no fallback: a record without a name in the current language gives undefined, as does a
 * missing record.
 */
export const localName = (named?: { name_ar?: string; name_en?: string } | null): string | undefined =>
  isRTL() ? named?.name_ar : named?.name_en;

export function openCDMCase({ chatService, caseManager }: CdmUser): void {
  // Less strict than hasChat: without a case manager the chat still opens, with no name or
  // picture.
  if (!chatService) return;
  const phr = Constants.store?.getState().loggedUser?.phr;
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
    showChat: true,
    patient: { phr, phr_id: phr?.phr_id },
  };
  pushScreen('QVNewChat', params);
}
