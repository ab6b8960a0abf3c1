import { ChatButton } from '#/consultation/records/ChatButton';
import type { News } from '#/consultation/records/news';
import { hasOpenChat, openOfflineChat } from '#/consultation/records/openChat';
import { recordStyles } from '#/consultation/records/recordStyles';
import { awaitedAdvice } from '#/consultation/shared/consultationRecord';
import { openCDMCase } from '#/consultation/shared/programmeChat';
import { navigate } from '#/core/navigation';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { QVButton } from '#/ui/buttons/QVButton';
import { Text } from '#/ui/text/Text';
import { BannerFrame } from './BannerFrame';

/** Who has wiped away the phone's notice finds here what the doctor has written, or that it is still to come. */
export function NewsBanner({ consultation, ofChat, unanswered, hasAdvice, programme }: News) {
  const { consultation_id: consultationId } = consultation;
  const openChat = () => (programme ? openCDMCase(programme) : openOfflineChat(consultationId));
  const openDetails = () => navigate('QVConsultationDetails', { consultationId });
  if (ofChat || hasAdvice) {
    return (
      <BannerFrame title={t(ofChat ?? 'inboxRecommendationUnread')} consultation={consultation} newDesign>
        {unanswered && (
          <Text numberOfLines={3} style={recordStyles.text}>
            {asWritten(unanswered)}
          </Text>
        )}
        <QVButton label={t('viewRecommendationCta')} onPress={ofChat ? openChat : openDetails} />
        {ofChat && hasAdvice && (
          <QVButton secondary label={t('show_consultation_recommendation')} onPress={openDetails} />
        )}
      </BannerFrame>
    );
  }
  const { title, text } = awaitedAdvice(consultation);
  return (
    <BannerFrame title={t(title)} consultation={consultation} newDesign>
      <Text style={recordStyles.text}>{t(text)}</Text>
      {hasOpenChat(consultation) ? (
        <ChatButton consultation={consultation} />
      ) : (
        <QVButton secondary label={t('details')} onPress={openDetails} />
      )}
    </BannerFrame>
  );
}
