import { formateDate } from '#/consultation/chat/chatTime';
import { channelOf, unreadIn, useChats } from '#/consultation/chat/history/unreadMessages';
import { previewOf } from '#/consultation/chat/messages';
import type { CdmUser } from '#/core/records/programmes';

/** As it is shown. */
export type LatestMessage = { text: string; time: string };

/** The last message of a programme's chat, if it has any, and how many of its doctor's nobody has read. */
export function useLatestMessage({ chatService }: CdmUser): { latest?: LatestMessage; unread: number } {
  const chats = useChats([]);
  const { lastMessage, lastMessageAt } = channelOf(chats, chatService?.group_id) ?? {};
  const latest = lastMessage ? { text: previewOf(lastMessage), time: formateDate(lastMessageAt) } : undefined;
  return { latest, unread: unreadIn(chats, chatService?.group_id) };
}
