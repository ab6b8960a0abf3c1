import { readOpenChats } from '#/consultation/chat/history/unreadMessages';
import { findNews } from '#/consultation/records/news';
import { readInOrder } from '#/core/service/ledger';
import { useAppSelector } from '#/core/store/store';
import { useReply } from '#/ui/hooks/useReply';

/** How many recommendations and chats hold what a doctor has written and nobody has read. */
export function useUnreadCount(): number {
  const recommendations = useAppSelector((state) => state.general.unReadRecommendationsCount);
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const { data: chats = 0 } = useReply(async () => ({ code: 200, data: isMember ? await countChats() : 0 }));
  return recommendations + chats;
}

const countChats = (): Promise<number> =>
  readInOrder(['chats'], async () => {
    const news = await findNews(await readOpenChats());
    return news.filter(({ hasMessage }) => hasMessage).length;
  });
