import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { openOfflineChat } from './openChat';

type Props = { consultationId: number; unread?: number; Button?: typeof QVButton };

/** Leads to what the doctor has written after the consultation. Who has no plan can read it, and not answer. */
export function ChatButton({ consultationId, unread = 0, Button = QVButton }: Props) {
  const hasAccess = useAppSelector(({ loggedUser }) => Boolean(loggedUser?.canAccessService));
  const idle = hasAccess ? 'offline_chat_cta' : 'consultation_details_show_chat_log';
  return (
    <Button
      label={t(unread > 0 ? 'newMessageFromDoctor' : idle)}
      secondary={unread === 0}
      onPress={() => openOfflineChat(consultationId)}
    />
  );
}
