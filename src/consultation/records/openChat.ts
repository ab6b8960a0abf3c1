import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';

/** Whether the doctor still answers in writing after the consultation. */
export const hasOpenChat = ({ status, offlineChatService }: Consultation): boolean =>
  status === 'closed' && Boolean(Number(offlineChatService?.is_active));

export const openOfflineChat = (consultation_id: number): void =>
  navigate('QVNewChat', { offlineChat: { consultation_id } });

/** How the button looks that leads there. */
export const chatButton = (unread: number) =>
  unread > 0 ? { label: t('newMessageFromDoctor') } : { label: t('offline_chat_cta'), secondary: true };
