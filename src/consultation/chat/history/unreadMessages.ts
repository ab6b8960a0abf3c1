import { SYSTEM_USER } from '#/consultation/chat/messages';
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
import { begunHere } from '#/core/session/begunHere';
import { Constants } from '#/core/settings/constants';
import type { ChannelSummary, HostedAccount, HostedChatClient } from '#/platform/network/hostedChatClient';
import { quietly } from '#/platform/quietly';
import { lastIds } from '#/platform/storage/lastIds';
import { useReply } from '#/ui/hooks/useReply';

const CHANNELS_A_PAGE = 100;

/** By their channels' addresses. */
type Chats = Partial<Record<string, ChannelSummary & { endsWithDoctor: boolean }>>;

/** The chats that go on after a consultation. Who knows whether any is open says so. */
export function useUnreadMessages(hasOpenChat?: boolean): Chats {
  const read = async () => ({ code: 200, data: await getUnreadMessages(hasOpenChat) });
  return useReply(read, String(hasOpenChat)).data ?? {};
}

/** By their chats and times. */
const readHere = lastIds('messagesRead');

const isOf = (url: string) => (mark: string) => mark.startsWith(`${url}/`);

/** The last message of a chat has been read on this phone. */
export function noteRead(url: string, lastMessageAt: number | undefined): void {
  if (lastMessageAt) readHere.add(`${url}/${lastMessageAt}`, isOf(url));
}

/**
 * How many of the doctor's messages after a consultation nobody has read. The service knows what the account has read,
 * and the patient may be on another phone of it.
 */
export function unreadIn(chats: Chats, { consultation_id }: Consultation): number {
  const chat = chats[channelUrl(consultation_id)];
  if (!chat) return 0;
  const isReadElsewhere =
    chat.endsWithDoctor &&
    begunHere.has(consultation_id) &&
    !readHere.has(`${chat.url}/${chat.lastMessageAt}`);
  return chat.unreadMessageCount || Number(isReadElsewhere);
}

export const lastMessageAt = (chats: Chats, { consultation_id }: Consultation): number | undefined =>
  chats[channelUrl(consultation_id)]?.lastMessageAt;

/** Nobody while a live chat holds the connection. */
const accountToUse = async (): Promise<HostedAccount | undefined> =>
  Constants.store?.getState().consultation?.chat ? undefined : readHostedAccount();

/** For whoever has read the log of a chat: that comes without the chat's service, which still counts it as new. */
export async function markAsRead(consultationId: number | string): Promise<void> {
  const url = channelUrl(consultationId);
  const account = await accountToUse();
  if (!account) return;
  await quietly(() =>
    withHostedClient(account, async (client) => {
      const channel = await client.channel(url);
      const [last] = await channel.history(1).next();
      await channel.markAsRead();
      noteRead(url, last?.createdAt);
    }),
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
    const others = [undefined, SYSTEM_USER, account?.userId];
    if (channels)
      known = Object.fromEntries(
        channels.map((one) => [one.url, { ...one, endsWithDoctor: !others.includes(one.lastSenderId) }]),
      );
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
