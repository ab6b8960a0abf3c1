import { useEffect, useEffectEvent } from 'react';
import { ScrollView, View } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation, ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { PriceBand } from '#/payments/shared/PriceBand';
import { links } from '#/platform/links/links';
import { rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { usePaidElsewhere } from '#/subscriptions/shared/paying/usePaidElsewhere';
import { QVButton } from '#/ui/buttons/QVButton';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';
import { smsLink } from './smsLink';

type Props = { plan: PlanPaymentOption; navigation: Navigation; close?: () => void };

/** The sheet of a plan that is bought by an SMS, which is written outside the app. */
export function QVHandleSTCSubscription({ plan, navigation, close }: Props) {
  const closeSheet = useCloseSheet();
  const leave = close ?? closeSheet;
  const track = (event: string) => trackEvent(`${plan.key?.toLowerCase()}${event}`, { 'Plan id': plan.id });

  const announce = useEffectEvent(() => track('Popup Presented'));
  useEffect(() => void announce(), []);
  usePaidElsewhere(navigation, () => {
    leave();
    navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: plan.key, isSuccess: true });
  });

  const write = () => {
    track('popup_clicked');
    rememberPayment(plan.qvo_subscription_plan_id);
    links.open(smsLink(plan.sms));
  };

  return (
    <View style={styles.sheet}>
      <Text accessibilityRole="header" style={styles.title}>
        {plan.description}
      </Text>
      <PriceBand plan={plan} />
      <View style={styles.buttons}>
        <QVButton label={t('continue')} onPress={write} containerStyle={styles.button} />
        <QVButton secondary label={t('cancel')} onPress={leave} containerStyle={styles.button} />
      </View>
    </View>
  );
}

/** The same offer when it is opened by its route name. */
export function SmsSubscriptionScreen({ navigation, route }: ScreenProps<{ plan: PlanPaymentOption }>) {
  return (
    <PaymentFrame title={t('paymentSubscribe')}>
      <ScrollView>
        <QVHandleSTCSubscription plan={route.params.plan} navigation={navigation} close={navigation.goBack} />
      </ScrollView>
    </PaymentFrame>
  );
}

const styles = createStyles({
  sheet: { gap: 24, padding: 20, paddingTop: 28 },
  title: { fontFamily: '$fontBoldNew', fontSize: '$14n', lineHeight: 28, textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: { flexGrow: 1, minWidth: 130 },
});
