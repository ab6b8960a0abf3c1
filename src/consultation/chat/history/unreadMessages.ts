import { allPages, hostedAccountOf, withHostedClient } from '#/consultation/chat/providers/hostedAccount';
import { getConsultationInbox } from '#/core/endpoints';
import { readMember } from '#/core/session/readMember';
import { Constants } from '#/core/settings/constants';

const CHANNELS_A_PAGE = 100;

/** Both by a channel's address. */
export type UnreadMessages = {
  unreadChat: Record<string, number>;
  latestMsgList: Record<string, string | undefined>;
};

/** Nothing while a live chat holds the connection, without an open offline chat, and on any failure. */
export async function getUnreadMessages(): Promise<UnreadMessages | undefined> {
  if (Constants.store?.getState().consultation?.chat) return undefined;
  const newest = await getConsultationInbox({
    expand: 'offlineChatService',
    'per-page': 50,
    sort: '-consultation_id',
  });
  if (newest.code !== 200 || !newest.data?.some((one) => Number(one.offlineChatService?.is_active)))
    return undefined;

  const member = await readMember('sendBirdToken');
  const account = member.code === 200 ? hostedAccountOf(member.data) : undefined;
  if (!account) return undefined;

  return withHostedClient(account, async (client) => {
    const unread = await client.channels({ unreadOnly: true, limit: CHANNELS_A_PAGE }).next();
    const all = await allPages(client.channels({ unreadOnly: false, limit: CHANNELS_A_PAGE }));
    return {
      unreadChat: Object.fromEntries(unread.map(({ url, unreadMessageCount }) => [url, unreadMessageCount])),
      latestMsgList: Object.fromEntries(all.map(({ url, lastMessage }) => [url, lastMessage])),
    };
  }).catch(() => undefined);
}
