import {
  allPages,
  channelUrl,
  readHostedAccount,
  withHostedClient,
} from '#/consultation/chat/providers/hostedAccount';
import { hasOpenChat } from '#/consultation/records/openChat';
import { getConsultationInbox } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { noteChange, readInOrder } from '#/core/service/ledger';
import { Constants } from '#/core/settings/constants';
import type { ChannelSummary, HostedAccount, HostedChatClient } from '#/platform/network/hostedChatClient';
import { quietly } from '#/platform/quietly';
import { useReply } from '#/ui/hooks/useReply';

const CHANNELS_A_PAGE = 100;

/** By their channels' addresses. */
type Chats = Partial<Record<string, ChannelSummary>>;

/** The chats that go on after a consultation. Who knows whether any is open says so. */
export function useUnreadMessages(hasOpenChat?: boolean): Chats {
  const read = async () => ({ code: 200, data: await getUnreadMessages(hasOpenChat) });
  return useReply(read, String(hasOpenChat)).data ?? {};
}

/** How many of the doctor's messages after a consultation nobody has read. */
export const unreadIn = (chats: Chats, { consultation_id }: Consultation): number =>
  chats[channelUrl(consultation_id)]?.unreadMessageCount ?? 0;

/** Nobody while a live chat holds the connection. */
const accountToUse = async (): Promise<HostedAccount | undefined> =>
  Constants.store?.getState().consultation?.chat ? undefined : readHostedAccount();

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

/** None without an open chat, and on any failure. */
export const getUnreadMessages = (hasOpenChat?: boolean): Promise<Chats> =>
  readInOrder(['chats'], async () => {
    const account = (hasOpenChat ?? (await readOpenChats()).length > 0) && (await accountToUse());
    if (!account) return {};
    const read = (client: HostedChatClient) => allPages(client.channels(CHANNELS_A_PAGE));
    const channels = await withHostedClient(account, read).catch(() => []);
    return Object.fromEntries(channels.map((channel) => [channel.url, channel]));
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
