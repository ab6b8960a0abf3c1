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
import { atLogout } from '#/core/session/atLogout';
import { Constants } from '#/core/settings/constants';
import type { ChannelSummary, HostedAccount, HostedChatClient } from '#/platform/network/hostedChatClient';
import { quietly } from '#/platform/quietly';
import { useReply } from '#/ui/hooks/useReply';

const CHANNELS_A_PAGE = 100;

/** By their channels' addresses. */
export type Chats = Partial<Record<string, ChannelSummary>>;

/** The chats that go on after a consultation. Who knows whether any is open says so. */
export function useUnreadMessages(hasOpenChat?: boolean): Chats {
  const read = async () => ({ code: 200, data: await getUnreadMessages(hasOpenChat) });
  return useReply(read, String(hasOpenChat)).data ?? {};
}

/** How many of the doctor's messages after a consultation nobody has read. */
export const unreadIn = (chats: Chats, { consultation_id }: Consultation): number =>
  chats[channelUrl(consultation_id)]?.unreadMessageCount ?? 0;

export const lastMessageAt = (chats: Chats, { consultation_id }: Consultation): number | undefined =>
  chats[channelUrl(consultation_id)]?.lastMessageAt;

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

/** As they were read last: they stand while they can't be asked for. */
let known: Chats = {};
atLogout(() => {
  known = {};
});

/** None without an open chat. */
export const getUnreadMessages = (hasOpenChat?: boolean): Promise<Chats> =>
  readInOrder(['chats'], async () => {
    if (!(hasOpenChat ?? (await readOpenChats()).length > 0)) return {};
    const account = await accountToUse();
    const read = (client: HostedChatClient) => allPages(client.channels(CHANNELS_A_PAGE));
    const channels = account && (await withHostedClient(account, read).catch(() => undefined));
    if (channels) known = Object.fromEntries(channels.map((channel) => [channel.url, channel]));
    return known;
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
