import { unreadIn, useChats } from '#/consultation/chat/history/unreadMessages';
import { useAppSelector } from '#/core/store/store';

/** How many recommendations and chats hold what a doctor has written and nobody has read, and how many of programmes. */
export function useUnreadCount(): { ofConsultations: number; ofProgrammes: number } {
  const recommendations = useAppSelector((state) => state.general.unReadRecommendationsCount);
  const chats = useChats();
  const count = (names: (number | string | undefined)[]) =>
    names.filter((name) => unreadIn(chats, name) > 0).length;
  return {
    ofConsultations: recommendations + count(chats.consultations.map((one) => one.consultation_id)),
    ofProgrammes: count(chats.programmes.map((one) => one.chatService?.group_id)),
  };
}
