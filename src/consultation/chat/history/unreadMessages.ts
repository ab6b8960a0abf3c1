import {
  allPages,
  channelUrl,
  hostedAccountOf,
  withHostedClient,
} from '#/consultation/chat/providers/hostedAccount';
import { hasOpenChat } from '#/consultation/records/openChat';
import { getConsultationInbox } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { noteChange, readInOrder } from '#/core/service/ledger';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import type { HostedAccount } from '#/platform/network/hostedChatClient';
import { quietly } from '#/platform/quietly';
import { useReply } from '#/ui/hooks/useReply';

const CHANNELS_A_PAGE = 100;

/** Both by a channel's address. */
export type UnreadMessages = {
  unreadChat: Record<string, number>;
  latestMsgList: Record<string, string | undefined>;
};

const NOTHING: UnreadMessages = { unreadChat: {}, latestMsgList: {} };

/** What doctors have written after a consultation. Who knows whether any such chat is open says so. */
export function useUnreadMessages(hasOpenChat?: boolean): UnreadMessages {
  const read = async () => ({ code: 200, data: (await getUnreadMessages(hasOpenChat)) ?? NOTHING });
  return useReply(read, String(hasOpenChat)).data ?? NOTHING;
}

export const unreadIn = ({ unreadChat }: UnreadMessages, { consultation_id }: Consultation): number =>
  unreadChat[channelUrl(consultation_id)] ?? 0;

/** Nobody while a live chat holds the connection. */
async function accountToUse(): Promise<HostedAccount | undefined> {
  if (Constants.store?.getState().consultation?.chat) return undefined;
  const member = await readMember('sendBirdToken');
  return member.code === 200 ? hostedAccountOf(member.data) : undefined;
}

/** For whoever has read the log of a chat: that comes without the chat's service, which still counts it as new. */
export async function markAsRead(consultationId: number | string): Promise<void> {
  const account = await accountToUse();
  if (!account) return;
  await quietly(() =>
    withHostedClient(account, async (client) =>
      (await client.channel(channelUrl(consultationId))).markAsRead(),
    ),
  );
  noteChange(['chats'], { quiet: true });
}

/** Nothing without an open chat, and on any failure. */
export const getUnreadMessages = (hasOpenChat?: boolean): Promise<UnreadMessages | undefined> =>
  readInOrder(['chats'], async () => {
    if (!(hasOpenChat ?? (await readOpenChats()).length > 0)) return undefined;

    const account = await accountToUse();
    if (!account) return undefined;
    return withHostedClient(account, async (client) => {
      const unread = await client.channels({ unreadOnly: true, limit: CHANNELS_A_PAGE }).next();
      const all = await allPages(client.channels({ unreadOnly: false, limit: CHANNELS_A_PAGE }));
      return {
        unreadChat: Object.fromEntries(
          unread.map(({ url, unreadMessageCount }) => [url, unreadMessageCount]),
        ),
        latestMsgList: Object.fromEntries(all.map(({ url, lastMessage }) => [url, lastMessage])),
      };
    }).catch(() => undefined);
  });

/** The latest consultations whose doctors still answer in writing. */
export async function readOpenChats(): Promise<Consultation[]> {
  const { code, data } = await getConsultationInbox({
    expand: 'offlineChatService',
    'per-page': 50,
    sort: '-consultation_id',
  });
  return code === 200 && data ? data.filter(hasOpenChat) : [];
}
