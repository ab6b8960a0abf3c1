import { View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { advisedDay, isWithinFollowUpDays, sayAdvice } from './advice';
import { followUpFacts, startFollowUp } from './followUpEntry';

type Props = {
  consultationDetails: Consultation;
  /** Beside a referral, a follow-up that no doctor has asked for is not offered. */
  onlyAdvised?: boolean;
};

/** Under the doctor's recommendation: the advice to have a follow-up, or the offer of one. */
export function QVRecommendationFollowUpCTA({ consultationDetails, onlyAdvised }: Props) {
  const [start, isStarting] = useAction(() => {
    trackEvent('FollowUp banner clicked', followUpFacts(consultationDetails));
    return startFollowUp(consultationDetails, 'recommendation');
  });

  const isAdvised = advisedDay(consultationDetails) !== undefined;
  if (!isWithinFollowUpDays(consultationDetails) || (onlyAdvised && !isAdvised)) return null;
  return (
    <View style={styles.offer}>
      {!isAdvised && <Text style={styles.question}>{t('followUpCtaQuestion')}</Text>}
      <Text style={styles.text}>
        {isAdvised ? sayAdvice(consultationDetails) : t('followUpCtaDescription')}
      </Text>
      <QVButton
        label={t(isAdvised ? 'BookAppointment' : 'follow_up_recommendation_cta')}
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
