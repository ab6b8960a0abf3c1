import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';

/** Whether the doctor still answers in writing after the consultation. */
export const hasOpenChat = ({ status, offlineChatService }: Consultation): boolean =>
  status === 'closed' && Boolean(Number(offlineChatService?.is_active));

export const openOfflineChat = (consultation_id: number): void =>
  navigate('QVNewChat', { offlineChat: { consultation_id } });
