import { View } from 'react-native';

import { BookedFollowUp } from '#/consultation/shared/BookedFollowUp';
import { trackEvent } from '#/core/analytics';
import type { Consultation } from '#/core/records/consultations';
import { t } from '#/core/text/translate';
import { cardFrame } from '#/core/theme/cards';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { Text } from '#/ui/text/Text';
import { adviceAbout, advisedDay, type FollowUps, isWithinFollowUpDays, sayAdvice } from './advice';
import { followUpFacts, startFollowUp } from './followUpEntry';

type Props = {
  consultationDetails: Consultation & { followUps?: FollowUps };
  /** Beside a referral, a follow-up that no doctor has asked for is not offered. */
  onlyAdvised?: boolean;
};

/** Under the doctor's recommendation: the follow-up that is booked, the advice to have one, or the offer. */
export function QVRecommendationFollowUpCTA({ consultationDetails, onlyAdvised }: Props) {
  const { consultation_id, followUps } = consultationDetails;
  const [start, isStarting] = useAction(() => {
    trackEvent('FollowUp banner clicked', followUpFacts(consultationDetails));
    return startFollowUp(consultationDetails, 'recommendation');
  });

  const booked = followUps?.booked;
  if (booked && isSameId(booked.parent_consultation_id ?? '', consultation_id))
    return <BookedFollowUp consultation={booked} />;
  // Who can't learn what has become of it still reads what the doctor has written.
  const advice = followUps ? adviceAbout(consultationDetails, followUps) : consultationDetails;
  const isAdvised = advice && advisedDay(advice) !== undefined;
  if (!isWithinFollowUpDays(consultationDetails) || (onlyAdvised && !isAdvised)) return null;
  return (
    <View style={styles.offer}>
      {!isAdvised && <Text style={styles.question}>{t('followUpCtaQuestion')}</Text>}
      <Text style={styles.text}>{isAdvised ? sayAdvice(advice) : t('followUpCtaDescription')}</Text>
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
