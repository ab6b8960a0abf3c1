import { isAfterAdvice, SYSTEM_USER } from '#/consultation/chat/messages';
import {
  allPages,
  channelUrl,
  hasChats,
  readHostedAccount,
  withHostedClient,
} from '#/consultation/chat/providers/hostedAccount';
import { isStillFollowed } from '#/consultation/follow_up/advice';
import { hasOpenChat } from '#/consultation/records/openChat';
import { ENROLMENT_CHATS, hasChat } from '#/consultation/shared/programmeChat';
import { getCdmList, getConsultationInbox } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { CdmUser } from '#/core/records/programmes';
import { noteChange, readInOrder } from '#/core/service/ledger';
import type { ApiResponse } from '#/core/service/serviceClient';
import { atLogout } from '#/core/session/atLogout';
import { begunHere } from '#/core/session/begunHere';
import { currentMember } from '#/core/session/currentMember';
import { hasLeftFamily } from '#/core/session/family';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { within } from '#/core/utils/within';
import type { ChannelSummary, HostedAccount, HostedChatClient } from '#/platform/network/hostedChatClient';
import { quietly } from '#/platform/quietly';
import { lastIds } from '#/platform/storage/lastIds';
import { useReply } from '#/ui/hooks/useReply';

const CHANNELS_A_PAGE = 100;
const LATEST = { expand: 'offlineChatService', 'per-page': 50, sort: '-consultation_id' };

type Channel = ChannelSummary & { endsWithDoctor: boolean; endsWithMember: boolean };

/** What a chat after a consultation has to tell whoever has not looked there since. */
export type ChatNews = 'newMessageFromDoctor' | 'lastMessageUnanswered';

/** Which chats of the account go on, or have just ended: after a consultation, and with the family's programmes. */
export type Chats = {
  consultations: Consultation[];
  programmes: CdmUser[];
  /** By their addresses. */
  channels: Partial<Record<string, Channel>>;
};

const NO_CHATS: Chats = { consultations: [], programmes: [], channels: {} };

/** Who has the consultations in question at hand spares asking for the latest. */
export function useChats(consultations?: Consultation[]): Chats {
  const read = async () => ({ code: 200, data: await readChats(consultations) });
  return useReply(read).data ?? NO_CHATS;
}

/** What its doctor has written last may be unread when the chat ends. */
export const hasRecentChat = (record: Consultation): boolean =>
  hasOpenChat(record) || Boolean(record.offlineChatService && isStillFollowed(record));

/** By their chats and times. */
const readHere = lastIds('messagesRead');

const isOf = (url: string) => (mark: string) => mark.startsWith(`${url}/`);

/** The last message of a chat has been read on this phone. */
export function noteRead(url: string, lastMessageAt: number | undefined): void {
  if (lastMessageAt) readHere.add(`${url}/${lastMessageAt}`, isOf(url));
}

/** By the id of its consultation, or the group of its programme. */
export const channelOf = ({ channels }: Chats, name: number | string | undefined): Channel | undefined =>
  channels[channelUrl(name)];

/**
 * How many of the doctor's messages nobody has read. The service knows what the account has read, and the patient may be
 * on another phone of it.
 */
export function unreadIn(chats: Chats, name: number | string | undefined): number {
  const chat = channelOf(chats, name);
  if (!chat) return 0;
  const isFollowedHere = begunHere.has(name) || readHere.some(isOf(chat.url));
  const isReadElsewhere =
    chat.endsWithDoctor && isFollowedHere && !readHere.has(`${chat.url}/${chat.lastMessageAt}`);
  return chat.unreadMessageCount || Number(isReadElsewhere);
}

const endOf = (consultationId: number | string | undefined) => `${channelUrl(consultationId)}-ended`;

/** Whoever has read that a chat is over without an answer, or has ended it, needs no notice of that. */
export function noteEndRead(consultationId: number | string | undefined): void {
  readHere.add(endOf(consultationId));
  noteChange(['chats'], { quiet: true });
}

/** Who still waits for the answer to a last question learns from nobody else that none will come. */
export function newsAfter(chats: Chats, record: Consultation): ChatNews | undefined {
  const { consultation_id: id } = record;
  if (!hasRecentChat(record)) return undefined;
  if (unreadIn(chats, id) > 0) return 'newMessageFromDoctor';
  const chat = channelOf(chats, id);
  const isOver = !hasOpenChat(record) && !readHere.has(endOf(id));
  // The last word of the consultation itself had its answer in the advice.
  const isOpenQuestion = chat?.endsWithMember && isAfterAdvice(chat.lastMessageAt, record);
  return isOver && isOpenQuestion ? 'lastMessageUnanswered' : undefined;
}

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
let known = NO_CHATS;
atLogout(() => {
  known = NO_CHATS;
});

export const readChats = (latest?: Consultation[]): Promise<Chats> =>
  readInOrder(['chats'], async () => {
    if (!currentMember()) return NO_CHATS;
    const isSameMember = rememberMember();
    const [rows, enrolments] = await Promise.all([
      latest ?? rowsOf(getConsultationInbox(LATEST)),
      rowsOf(getCdmList({ expand: ENROLMENT_CHATS })),
    ]);
    const consultations = rows.filter(hasRecentChat);
    const programmes = enrolments.filter((one) => hasChat(one) && !hasLeftFamily(one.phr_id));
    if (consultations.length + programmes.length === 0) return NO_CHATS;
    const account = await accountToUse();
    const read = (client: HostedChatClient) => allPages(client.channels(CHANNELS_A_PAGE));
    const channels = account && (await withHostedClient(account, read).catch(() => undefined));
    const others = [undefined, SYSTEM_USER, account?.userId];
    if (!channels || !isSameMember()) return { ...known, consultations, programmes };
    hasChats.set(true);
    known = {
      consultations,
      programmes,
      channels: Object.fromEntries(
        channels.map((one) => [
          one.url,
          {
            ...one,
            endsWithDoctor: !others.includes(one.lastSenderId),
            endsWithMember: one.lastSenderId === account.userId,
          },
        ]),
      ),
    };
    return known;
  });

/** The rest of the home does not wait longer for the chats. */
const PATIENCE = 3000;

/** As they were known, where a slow line holds them up. What they tell then is shown as soon as it has come. */
export async function readChatsSoon(latest: Consultation[]): Promise<Chats> {
  const before = known;
  const reading = readChats(latest);
  const soon = await within(PATIENCE, reading);
  // Each screen asks about other consultations: what they are is no news, or two would refresh each other for ever.
  const isNews = () => JSON.stringify(known.channels) !== JSON.stringify(before.channels);
  if (!soon) reading.then(() => isNews() && noteChange(['chats']));
  return soon ?? before;
}

async function rowsOf<Row>(reading: Promise<ApiResponse<Row[]>>): Promise<Row[]> {
  const { code, data } = await reading;
  return (code === 200 && data) || [];
}
