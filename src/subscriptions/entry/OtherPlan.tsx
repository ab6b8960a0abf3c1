/*
 * Warns that the present plan goes on renewing, with its name and next date, and leads to the
 * details where it can be ended. It takes everything from the logged-in user's subscription and
 * renders nothing without one.
 */
import { View } from 'react-native';
import { navigate } from '#/core/navigation';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { TextButton } from '#/ui/buttons/TextButton';
import { Text } from '#/ui/text/Text';
import { currentPlan } from '../info/planSummary';
import { CARD_PROCESSOR, paymentTypeOf } from '../shared/planRules';

/** A used-up plan that an operator renews by itself: nothing says that a new one ends it. */
export function OtherPlan() {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  const plan = currentPlan(subscription);
  // Three cases stay silent: a plan that offers no unsubscribing, one that is already cancelled,
  // and one paid through the card processor.
  if (!plan?.showUnsubscribe || plan.isCancelled || paymentTypeOf(subscription) === CARD_PROCESSOR)
    return null;
  return (
    <View style={styles.note}>
      <Text style={styles.text}>{t('otherPlanGoesOn', plan.info.planName, plan.info.next)}</Text>
      <TextButton label={t('unsubscribe')} onPress={() => navigate('QVSubscriptionDetails')} />
    </View>
  );
}

const styles = createStyles({
  note: { marginHorizontal: 20, marginBottom: 16, padding: 12, borderRadius: 12, backgroundColor: '$red3' },
  text: { fontSize: '$12n', lineHeight: 24, textAlign: 'center' },
});
