import { newsAfter, unreadIn, useChats } from '#/consultation/chat/history/unreadMessages';
import { useAppSelector } from '#/core/store/store';

/** How many recommendations and chats hold something that nobody has read, and how many chats of programmes. */
export function useUnreadCount(): { ofConsultations: number; ofProgrammes: number } {
  const recommendations = useAppSelector((state) => state.general.unReadRecommendationsCount);
  const chats = useChats();
  return {
    ofConsultations: recommendations + chats.consultations.filter((one) => newsAfter(chats, one)).length,
    ofProgrammes: chats.programmes.filter((one) => unreadIn(chats, one.chatService?.group_id) > 0).length,
  };
}
