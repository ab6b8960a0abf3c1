import { View } from 'react-native';
import { showConsultationMediums } from '#/consultation/shared/showConsultationMediums';
import { navigate } from '#/core/navigation';
import { isPregnancyApp, pregnancyValue } from '#/core/settings/edition';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles, themeValue } from '#/core/theme/styles';
import { look } from '#/home/look';
import { nextPayment } from '#/subscriptions/shared/nextPayment';
import { PayingCard } from '#/subscriptions/shared/PayingCard';
import { sayPlanLeft } from '#/subscriptions/shared/planGives';
import { isTrial } from '#/subscriptions/shared/planRules';
import { Pressable } from '#/ui/buttons/Pressable';
import { QVButton } from '#/ui/buttons/QVButton';
import { QVImage } from '#/ui/icons/QVImage';
import { RowArrow } from '#/ui/icons/RowArrow';
import { Text } from '#/ui/text/Text';
import { smallButton } from './subscribeOffer';

/** The subscriber's plan, what is left of it, and how it goes on. */
export function QVSubscribedBanner() {
  const subscription = useAppSelector((state) => state.loggedUser?.subscription);
  if (!subscription) return null;
  const left = sayPlanLeft(subscription);

  return (
    <View testID="plan_card" style={[look.card, styles.card, isPregnancyApp() && styles.tinted, look.inset]}>
      <Pressable
        testID="plan_details"
        onPress={() => navigate('QVSubscriptionInfoVC', {})}
        style={({ pressed }) => [styles.plan, pressed && look.pressed]}
      >
        <View style={look.row}>
          <Text style={[look.name, look.grow]}>{subscription.subscriptionPlan?.name}</Text>
          {left !== '' && <Text style={look.note}>{left}</Text>}
          <RowArrow />
        </View>
        <View style={styles.status}>
          <QVImage
            source={pregnancyValue('ic_radio_checked_new_preg', 'ic_Radio_check')}
            tintColor={themeValue('$primaryColor')}
            style={{ size: 18 }}
          />
          <Text style={styles.active}>{t(isTrial(subscription) ? 'FreeTrial' : 'activeSubscription')}</Text>
        </View>
        <Text testID="plan_expiry" style={look.note}>
          {nextPayment(subscription)}
        </Text>
        <PayingCard isBrief subscription={subscription} />
      </Pressable>
      <QVButton
        removeShadow
        testID="plan_talk"
        label={t('talkToDocCta')}
        onPress={showConsultationMediums}
        containerStyle={smallButton.box}
        labelStyle={smallButton.label}
      />
    </View>
  );
}

const styles = createStyles({
  card: { gap: 12 },
  plan: { gap: 6 },
  tinted: { backgroundColor: '$tagBackground' },
  status: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  active: { color: '$primaryColor', fontFamily: '$fontBoldNew', fontSize: '$13n', lineHeight: 24 },
});
