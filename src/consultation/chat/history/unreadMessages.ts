/*
 * Reads the unread counts and last messages of the member's hosted chats. getUnreadMessages first
 * makes sure that no live chat is running, that an offline chat is open and that there is an
 * account, and only then connects. useUnreadMessages narrows the result to one consultation and
 * reads again when a message comes or the member returns to the screen.
 */
import {
  allPages,
  channelUrl,
  hostedAccountOf,
  withHostedClient,
} from '#/consultation/chat/providers/hostedAccount';
import { getConsultationInbox } from '#/core/endpoints';
import { useEvent } from '#/core/events';
import type { Navigation } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';
import { useReply } from '#/ui/hooks/useReply';
import { useReturn } from '#/ui/hooks/useReturn';

const CHANNELS_A_PAGE = 100;

/** Both by a channel's address. */
export type UnreadMessages = {
  unreadChat: Record<string, number>;
  latestMsgList: Record<string, string | undefined>;
};

/** How many of the doctor's messages after this consultation the member has not read. */
export function useUnreadMessages(
  navigation: Navigation,
  consultationId: number | string,
  hasOpenChat: boolean,
): number {
  // No result becomes an empty reply with code 200, so the hook shows 0 rather than a failure.
  const read = async () => ({ code: 200, data: (await getUnreadMessages(hasOpenChat)) ?? {} });
  const { data, reload } = useReply(read, String(hasOpenChat));
  useEvent('messageCame', reload);
  useReturn(navigation, reload);
  const unread: Partial<UnreadMessages> = data ?? {};
  return unread.unreadChat?.[channelUrl(consultationId)] ?? 0;
}

/**
 * Nothing while a live chat holds the connection, without an open offline chat, and on any failure. Who knows whether
 * there is one says so.
 */
export async function getUnreadMessages(hasOpenChat?: boolean): Promise<UnreadMessages | undefined> {
  if (Constants.store?.getState().consultation?.chat) return undefined;
  // A given false ends here without a request. Only when the caller leaves it out is the inbox
  // asked.
  if (!(hasOpenChat ?? (await findOpenChat()))) return undefined;

  const member = await readMember('sendBirdToken');
  const account = member.code === 200 ? hostedAccountOf(member.data) : undefined;
  if (!account) return undefined;

  return withHostedClient(account, async (client) => {
    // One page is read here, so the counts cover at most 100 channels. The last messages below
    // come from all pages.
    const unread = await client.channels({ unreadOnly: true, limit: CHANNELS_A_PAGE }).next();
    const all = await allPages(client.channels({ unreadOnly: false, limit: CHANNELS_A_PAGE }));
    return {
      unreadChat: Object.fromEntries(unread.map(({ url, unreadMessageCount }) => [url, unreadMessageCount])),
      latestMsgList: Object.fromEntries(all.map(({ url, lastMessage }) => [url, lastMessage])),
    };
  }).catch(() => undefined);
}

async function findOpenChat(): Promise<boolean> {
  // Looks at the newest 50 consultations. A failed request counts as no open chat.
  const { code, data } = await getConsultationInbox({
    expand: 'offlineChatService',
    'per-page': 50,
    sort: '-consultation_id',
  });
  return code === 200 && Boolean(data?.some((one) => Number(one.offlineChatService?.is_active)));
}
