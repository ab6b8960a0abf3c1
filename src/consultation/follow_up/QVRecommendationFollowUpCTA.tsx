import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { Consultation } from '#/core/records/consultations';
import { daysText } from '#/core/text/daysText';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { followUpFacts, isWithinFollowUpDays, startFollowUp } from './followUpEntry';
import { Stressed } from './sheets/FollowUpSheet';

/** The offer of a follow-up under the doctor's recommendation. */
export function QVRecommendationFollowUpCTA({ consultationDetails }: { consultationDetails: Consultation }) {
  const days = Number(consultationDetails.recommendationInfo?.reminder?.number_of_days);
  const [start, isStarting] = useAction(() => {
    trackEvent('FollowUp banner clicked', followUpFacts(consultationDetails));
    return startFollowUp(consultationDetails, 'recommendation');
  });

  if (!isWithinFollowUpDays(consultationDetails)) return null;
  return (
    <View style={styles.offer}>
      {days ? (
        <Text style={styles.text}>
          {t('followUpReminderAdvicePrt1')}
          <Stressed>{daysText(days)}</Stressed>
          {t('followUpReminderAdvicePrt2')}
        </Text>
      ) : (
        <>
          <Text style={styles.question}>{t('followUpCtaQuestion')}</Text>
          <Text style={styles.text}>{t('followUpCtaDescription')}</Text>
        </>
      )}
      <QVButton
        label={t(days ? 'BookAppointment' : 'follow_up_recommendation_cta')}
        loading={isStarting}
        onPress={start}
        containerStyle={styles.button}
      />
    </View>
  );
}

const styles = createStyles({
  offer: { ...cardFrame, gap: 4, padding: 16 },
  question: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 26 },
  text: { color: '$gray2', fontSize: '$14n', lineHeight: 26 },
  button: { marginTop: 8 },
});
