import type { ChatInfo } from '#/consultation/chat/chatProvider';
import { formateDate } from '#/consultation/chat/chatTime';
import { previewOf } from '#/consultation/chat/messages';
import { channelUrl, hostedAccountOf, withHostedClient } from '#/consultation/chat/providers/hostedAccount';
import { customData } from '#/consultation/chat/providers/hostedChat';
import { pushScreen } from '#/core/navigation';
import type { PhrPerson } from '#/core/records/health';
import type { CdmUser } from '#/core/records/programmes';
import { currentMember } from '#/core/session/currentMember';
import { readMember } from '#/core/session/readMember';
import { localName } from '#/core/text/localName';

/** What a request for enrolments expands, so that their chats can be opened. */
export const ENROLMENT_CHATS = 'chatService,caseManager.avatar,caseManager.specialty,caseManager.country';

/** As it is shown. */
export type LatestMessage = { text: string; time: string };

export const hasChat = ({ chatService, caseManager }: CdmUser): boolean =>
  Boolean(chatService && caseManager);

/** Opens the chat with a case manager. A reading that is asked for there goes into the record of `phr`. */
export function openCDMCase(enrolment: CdmUser, phr = personOf(enrolment)): void {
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
function personOf({ phr_id }: CdmUser): PhrPerson | undefined {
  const member = currentMember();
  if (!phr_id) return member?.myPhr;
  return member?.phrs?.find((person) => person.phr_id === phr_id) ?? { phr_id };
}

/** Nothing when the chat is empty or out of reach. */
export async function readLatestMessage({ chatService }: CdmUser): Promise<LatestMessage | undefined> {
  const member = await readMember('sendBirdToken');
  const account = member.code === 200 ? hostedAccountOf(member.data) : undefined;
  if (!account) return undefined;

  const [newest] = await withHostedClient(account, async (client) => {
    const channel = await client.channel(channelUrl(chatService?.group_id));
    return channel.history(1).next();
  }).catch(() => []);
  if (!newest) return undefined;
  const { createdAt = newest.createdAt } = customData(newest.data);
  return { text: previewOf(newest.message), time: formateDate(createdAt) };
}
