import { View } from 'react-native';
import { mayFollowUp } from '#/consultation/follow_up/advice';
import { Separator, SmallButton } from '#/consultation/records/pieces';
import { recordStyles as styles } from '#/consultation/records/recordStyles';
import { isCallCompleted, unheldFate } from '#/consultation/shared/consultationRecord';
import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import type { Consultation } from '#/core/records/consultations';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { Pressable } from '#/ui/buttons/Pressable';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';

type Props = {
  index: number;
  item: Consultation;
  openDetails: () => void;
  openDoctorInfo: () => void;
  onFollowUpClick: () => Promise<void>;
};

export function QVConsultationInboxRow({ item, openDetails, openDoctorInfo, onFollowUpClick }: Props) {
  const [followUp, isFollowingUp] = useAction(onFollowUpClick);
  const question = asWritten(item.serviceQuestion?.question_body);
  const isRecommended = Number(item.recommended) === 1;
  const isUnread = isRecommended && !Number(item.seen_recommendation);

  // The card holds buttons, so for a screen reader the question stands in its place.
  return (
    <Pressable
      testID={`consultation_${item.consultation_id}`}
      accessible={false}
      tabIndex={-1}
      onPress={openDetails}
      style={[styles.card, isUnread && styles.tinted]}
    >
      <QVConsultationHeader
        consultation={item}
        showDocInfo
        isScheduled={Boolean(item.scheduled_to)}
        openDoctorScreen={item.location ? openDoctorInfo : undefined}
      />
      <Separator />
      <Pressable
        accessibilityLabel={isUnread ? `${question}, ${t('inboxRecommendationUnread')}` : undefined}
        onPress={openDetails}
        style={[styles.row, styles.touchable]}
      >
        <View style={styles.grow}>
          <Text numberOfLines={3} style={styles.text}>
            {question}
          </Text>
          {!isRecommended && <Text style={styles.small}>{t(statusOf(item))}</Text>}
        </View>
      </Pressable>
      {isRecommended && (
        <View style={styles.row}>
          <SmallButton
            label={t('viewRecommendationCta')}
            accessibilityLabel={`${t('viewRecommendationCta')}: ${question}`}
            onPress={openDetails}
            containerStyle={styles.grow}
          />
          {mayFollowUp(item) && (
            <SmallButton
              secondary
              label={t('follow_up_recommendation_cta')}
              accessibilityLabel={`${t('follow_up_recommendation_cta')}: ${question}`}
              loading={isFollowingUp}
              onPress={followUp}
              containerStyle={styles.grow}
            />
          )}
        </View>
      )}
    </Pressable>
  );
}

/** One that broke off will never get a summary, and a booked call that nobody held says what became of it. */
function statusOf(item: Consultation) {
  const fate = unheldFate(item);
  if (fate) return fate;
  if (item.status === 'scheduled') return 'scheduledBannerTitle';
  if (item.status === 'closed' && !isCallCompleted(item)) return 'recommendationDetailsUnValidTitle';
  return 'inboxSummarySoon';
}
