import { openOfflineChat } from '#/consultation/records/openChat';
import type { Unread } from '#/consultation/records/unread';
import { navigate } from '#/core/navigation';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { BannerFrame } from './BannerFrame';

/** Who has wiped away the phone's notice finds here what the doctor has written. */
export function UnreadBanner({ consultation, isMessage }: Unread) {
  const { consultation_id: consultationId } = consultation;
  const open = () =>
    isMessage ? openOfflineChat(consultationId) : navigate('QVConsultationDetails', { consultationId });
  return (
    <BannerFrame
      title={t(isMessage ? 'newMessageFromDoctor' : 'inboxRecommendationUnread')}
      consultation={consultation}
      newDesign
    >
      <QVButton label={t('viewRecommendationCta')} onPress={open} />
    </BannerFrame>
  );
}
