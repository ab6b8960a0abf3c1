import { useEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { TermsRow } from '#/account/shared/TermsRow';
import { trackEvent } from '#/core/analytics';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { device } from '#/platform/device';
import { useShownPrices } from '#/subscriptions/shared/plans/useShownPrices';
import { QVButton } from '#/ui/buttons/QVButton';
import { KeyboardScrollView } from '#/ui/fields/KeyboardScrollView';
import { useReturn } from '#/ui/hooks/useReturn';
import { QVImage } from '#/ui/icons/QVImage';
import { QVLoader } from '#/ui/status/QVLoader';
import { Text } from '#/ui/text/Text';
import type { Upgrade } from '../dispatch/paymentContext';
import { PriceBand } from '../shared/PriceBand';
import { QVCreditCardInput, type QVCreditCardInputHandle } from './QVCreditCardInput';
import { useCardPayment } from './useCardPayment';

const ACCEPTED_BRANDS = ['ic_newS_visa', 'ic_newS_MasterCard', 'ic_newS_Mada_Logo'] as const;

type Params = Upgrade & { item?: PlanPaymentOption; subscriptionTitle?: string; updatePaymentInfo?: boolean };

/** The card form of the package checkout. */
export function QVCreditCardVariantB({ navigation, route }: ScreenProps<Params>) {
  const { item, subscriptionTitle, upgradeSubscription, updatePaymentInfo } = route.params ?? {};
  useShownPrices(navigation);
  const input = useRef<QVCreditCardInputHandle>(null);
  const [hasAgreed, setHasAgreed] = useState(false);
  const { pay, isBusy, sentCards } = useCardPayment({
    plan: item,
    navigation,
    upgradeSubscription,
    updatePaymentInfo,
  });

  // Who comes back after a refusal wants to enter another card.
  useReturn(navigation, () => sentCards > 0 && input.current?.focus());

  useEffect(() => {
    trackEvent('Payment Details Presented', { Platform: device.os });
  }, []);

  const nextStep = () => {
    const card = input.current?.getData();
    if (card) pay(card);
  };

  return (
    <PaymentFrame title={t('paymentSubscribe')}>
      <KeyboardScrollView>
        <View style={styles.content}>
          <PriceBand title={subscriptionTitle} plan={item} />
          <QVImage source="ic_mastercard_big" style={styles.picture} />
          {/* Nothing of a card stays once it was sent. */}
          <QVCreditCardInput key={sentCards} ref={input} />
          <TermsRow
            note="consentFormDescription"
            testID="card_consent"
            hasAgreed={hasAgreed}
            onChange={setHasAgreed}
          />
          <QVButton
            testID="card_subscribe"
            label={t('subscribeBtn')}
            disabled={!hasAgreed}
            onPress={nextStep}
          />
          <View
            testID="safePayment_img"
            accessible
            accessibilityRole="image"
            accessibilityLabel={t('creditCardSecure')}
            style={styles.brands}
          >
            {ACCEPTED_BRANDS.map((brand) => (
              <QVImage key={brand} source={brand} style={styles.brand} />
            ))}
          </View>
          <Text style={styles.footnote}>{t('youCanCancelYourSubsc')}</Text>
        </View>
      </KeyboardScrollView>
      <QVLoader visible={isBusy} />
    </PaymentFrame>
  );
}

const styles = createStyles({
  content: { gap: 12, padding: 20, paddingBottom: 40 },
  picture: { width: 88, height: 88, alignSelf: 'center' },
  brands: { flexDirection: 'row', justifyContent: 'center', gap: 20 },
  brand: { width: 40, height: 40 },
  footnote: { color: '$gray3', fontSize: '$12n', textAlign: 'center' },
});
