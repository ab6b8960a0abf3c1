import { isChat, wasMissed } from '#/consultation/shared/consultationRecord';
import { navigate } from '#/core/navigation';
import type { Consultation } from '#/core/records/consultations';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { hasOpenChat, openOfflineChat } from './openChat';

type Props = { consultation: Consultation; unread?: number; Button?: typeof QVButton };

/**
 * Leads to what the doctor has written after the consultation, while he still answers there, or has left last words that
 * nobody has read. Who has no plan can read it, and not answer.
 */
export function ChatButton({ consultation, unread = 0, Button = QVButton }: Props) {
  const hasAccess = useAppSelector(({ loggedUser }) => Boolean(loggedUser?.canAccessService));
  if (!hasOpenChat(consultation) && unread === 0) return null;
  const idle = hasAccess ? 'offline_chat_cta' : 'consultation_details_show_chat_log';
  return (
    <Button
      label={t(unread > 0 ? 'newMessageFromDoctor' : idle)}
      secondary={unread === 0}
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
