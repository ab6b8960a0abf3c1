import { View } from 'react-native';
import type { ChatNews } from '#/consultation/chat/history/unreadMessages';
import { mayFollowUp } from '#/consultation/follow_up/advice';
import { ChatButton } from '#/consultation/records/ChatButton';
import { isRecommendationUnread } from '#/consultation/records/news';
import { Separator, SmallButton } from '#/consultation/records/pieces';
import { recordStyles as styles } from '#/consultation/records/recordStyles';
import { isRecommended, questionOf } from '#/consultation/shared/consultationRecord';
import { QVConsultationHeader } from '#/consultation/shared/QVConsultationHeader';
import { asWritten } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { Pressable } from '#/ui/buttons/Pressable';
import { Subject } from '#/ui/buttons/Subject';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { type InboxRow, missingAdvice } from './inboxRequests';

type Props = {
  index: number;
  item: InboxRow;
  /** Of the chat that goes on with the doctor. */
  chatNews?: ChatNews;
  openDetails: () => void;
  openDoctorInfo: () => void;
  onFollowUpClick: () => Promise<void>;
};

export function QVConsultationInboxRow({
  item,
  chatNews,
  openDetails,
  openDoctorInfo,
  onFollowUpClick,
}: Props) {
  const [followUp, isFollowingUp] = useAction(onFollowUpClick);
  const question = asWritten(questionOf(item));
  const isUnread = isRecommendationUnread(item);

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
        consultation={{ ...item, location: item.location ?? { name: t('inboxNoDoctor') } }}
        showDocInfo
        openDoctorScreen={item.location ? openDoctorInfo : undefined}
      />
      <Separator />
      <Pressable onPress={openDetails} style={[styles.row, styles.touchable]}>
        <View style={styles.grow}>
          <Text numberOfLines={3} style={styles.text}>
            {question}
          </Text>
          {isUnread && <Text style={styles.link}>{t('inboxRecommendationUnread')}</Text>}
          {!isRecommended(item) && <Text style={styles.small}>{t(missingAdvice(item).title)}</Text>}
        </View>
      </Pressable>
      <Subject value={question}>
        <ChatButton consultation={item} news={chatNews} Button={SmallButton} />
        {isRecommended(item) && (
          <View style={styles.row}>
            <SmallButton
              label={t('viewRecommendationCta')}
              onPress={openDetails}
              containerStyle={styles.grow}
            />
            {mayFollowUp(item) && (
              <SmallButton
                secondary
                label={t('follow_up_recommendation_cta')}
                loading={isFollowingUp}
                onPress={followUp}
                containerStyle={styles.grow}
              />
            )}
          </View>
        )}
      </Subject>
    </Pressable>
  );
}
