import type { ChatNews } from '#/consultation/chat/history/unreadMessages';
import { isChat, wasMissed } from '#/consultation/shared/consultationRecord';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { hasOpenChat, openOfflineChat } from './openChat';

type Props = { consultation: Consultation; news?: ChatNews; Button?: typeof QVButton };

/**
 * Leads to what the doctor has written after the consultation, while he still answers there, or has left last words that
 * nobody has read, or none to a last question. Who has no plan can read it, and not answer.
 */
export function ChatButton({ consultation, news, Button = QVButton }: Props) {
  const hasAccess = useAppSelector(({ loggedUser }) => Boolean(loggedUser?.canAccessService));
  if (!hasOpenChat(consultation) && !news) return null;
  const idle = hasAccess ? 'offline_chat_cta' : 'consultation_details_show_chat_log';
  return (
    <Button
      label={t(news ?? idle)}
      secondary={!news}
      onPress={() => openOfflineChat(consultation.consultation_id)}
    />
  );
}

/** Leads to what a doctor may have written to somebody who was not there. */
export function MissedChatButton({ consultation }: { consultation: Consultation }) {
  const { consultation_id: consultationId, medium } = consultation;
  if (!isChat(medium) || !wasMissed(consultation)) return null;
  return (
    <QVButton
      secondary
      label={t('consultation_details_show_chat_log')}
      onPress={() => navigate('QVChatLog', { consultationId })}
    />
  );
}
