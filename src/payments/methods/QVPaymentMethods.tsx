import { useEffect } from 'react';

import { trackEvent } from '#/core/analytics';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { device } from '#/platform/device';
import { MethodTiles } from './MethodTiles';

/** The ways to pay for a package other than cards and the phone's wallet, which the checkout offers itself. */
export function QVPaymentMethods({ navigation, route }: ScreenProps<{ providers?: PlanPaymentOption[] }>) {
  const { providers = [] } = route.params;
  useEffect(() => void trackEvent('Other Methods Presented', { Platform: device.os }), []);
  return (
    <PaymentFrame title={t('paymentSubscribe')}>
      <MethodTiles
        navigation={navigation}
        title={t('paymentMethodsFrequencySectionTitle')}
        subTitle={t('paymentMethodsSubTitle')}
        options={providers}
      />
    </PaymentFrame>
  );
}
