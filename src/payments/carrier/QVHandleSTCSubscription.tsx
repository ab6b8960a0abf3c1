import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { changeOwnPhone } from '#/account/shared/changeOwnPhone';
import { shownPhone } from '#/account/shared/phones';
import { trackEvent } from '#/core/analytics';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation, ScreenProps } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { MediumWarning } from '#/payments/shared/MediumWarning';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { PriceBand } from '#/payments/shared/PriceBand';
import { links } from '#/platform/links';
import { beginPayment, expectPayment } from '#/subscriptions/shared/earlierPayment';
import { usePaidElsewhere } from '#/subscriptions/shared/usePaidElsewhere';
import { QVButton } from '#/ui/buttons/QVButton';
import { useChangeInPlace } from '#/ui/overlays/layers';
import { useCloseSheet } from '#/ui/overlays/useCloseSheet';
import { Text } from '#/ui/text/Text';
import { smsLink } from './smsLink';

type Props = { plan: PlanPaymentOption; navigation: Navigation; close?: () => void };

/** The sheet of a plan that is bought by an SMS, which is written outside the app. */
export function QVHandleSTCSubscription({ plan, navigation, close }: Props) {
  const closeSheet = useCloseSheet();
  const leave = close ?? closeSheet;
  const member = useAppSelector((state) => state.loggedUser);
  const [endPayment, setEndPayment] = useState<() => void>();
  const isWritten = endPayment !== undefined;
  const asTitle = useChangeInPlace(Number(isWritten));
  const track = (event: string) => trackEvent(`${plan.key?.toLowerCase()}${event}`, { 'Plan id': plan.id });

  const announce = useEffectEvent(() => track('Popup Presented'));
  useEffect(() => void announce(), []);
  usePaidElsewhere(navigation, () => {
    leave();
    navigation.navigate('QVCompleteSubscriptionPopUp', { methodType: plan.key, isSuccess: true });
  });

  const write = () => {
    track('popup_clicked');
    const end = beginPayment(plan.qvo_subscription_plan_id);
    expectPayment(true);
    setEndPayment(() => end);
    links.open(smsLink(plan.sms));
  };
  const enterNumber = () => {
    leave();
    if (member) changeOwnPhone(member);
  };
  /** Only they know whether they have sent it. */
  const takeBack = () => {
    endPayment?.();
    setEndPayment(undefined);
  };
  const [label, press]: [string, () => void] = isWritten
    ? [t('smsNotSent'), takeBack]
    : member?.phone
      ? [t('continue'), write]
      : [t('mobileLoginSubTitleInsertYourNumber'), enterNumber];

  return (
    <View style={styles.sheet}>
      <Text ref={asTitle} accessibilityRole="header" style={styles.title}>
        {isWritten ? t('smsAwaited') : plan.description}
      </Text>
      {/* A family shares the account, and the operator knows only whose credit has paid. */}
      {member?.phone ? (
        <Text style={styles.note}>{t('smsFromNumber', shownPhone(`+${member.phone}`))}</Text>
      ) : null}
      <PriceBand plan={plan} />
      <MediumWarning options={[plan]} />
      <View style={styles.buttons}>
        <QVButton secondary={isWritten} label={label} onPress={press} containerStyle={styles.button} />
        <QVButton
          secondary={!isWritten}
          label={t(isWritten ? 'close' : 'cancel')}
          onPress={leave}
          containerStyle={styles.button}
        />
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
  note: { fontSize: '$13n', lineHeight: 25, textAlign: 'center' },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  button: { flexGrow: 1, minWidth: 130 },
});
