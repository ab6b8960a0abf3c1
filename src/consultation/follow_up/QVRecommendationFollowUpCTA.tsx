/*
 * Offers a follow-up beneath a recommendation, worded either with the number of days the doctor
 * named or as a general question. It draws nothing once the time for a follow-up is over, or where
 * only advised ones are wanted and no days were named. Both wordings share one button, which logs
 * the press and then calls startFollowUp.
 */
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
import { advisedDays, isWithinFollowUpDays } from './advice';
import { followUpFacts, startFollowUp } from './followUpEntry';

type Props = {
  consultationDetails: Consultation;
  /** Beside a referral, a follow-up that no doctor has asked for is not offered. */
  onlyAdvised?: boolean;
};

/** Under the doctor's recommendation: the advice to have a follow-up, or the offer of one. */
export function QVRecommendationFollowUpCTA({ consultationDetails, onlyAdvised }: Props) {
  // Logged before the start, so a press counts even when the follow-up does not come about.
  const [start, isStarting] = useAction(() => {
    trackEvent('FollowUp banner clicked', followUpFacts(consultationDetails));
    return startFollowUp(consultationDetails, 'recommendation');
  });

  // 0 where the doctor named no number, so the value serves as the figure to show and as the
  // switch between the two wordings.
  const days = advisedDays(consultationDetails);
  // A consultation held 31 days ago shows nothing, even with days named, since the limit is 30.
  // One held 5 days ago without days shows the question, unless onlyAdvised is set. The hook
  // stands above this return because hooks must run in the same order on every render.
  if (!isWithinFollowUpDays(consultationDetails) || (onlyAdvised && !days)) return null;
  return (
    <View style={styles.offer}>
      {days ? (
        <Text style={styles.text}>
          {t('followUpReminderAdvicePrt1')} <Text style={styles.days}>{daysText(days)}</Text>{' '}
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
  days: { color: '$primaryColor' },
  button: { marginTop: 8 },
});
