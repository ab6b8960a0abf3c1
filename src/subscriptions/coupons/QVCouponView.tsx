import { useEffect } from 'react';
import { ScrollView } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { device } from '#/platform/device';
import { QVNewCoupon } from './QVNewCoupon';

/** Asks for a code above the entry, for a member who came by a coupon campaign. It always closes after a success. */
export function QVCouponView({ navigation }: ScreenProps) {
  useEffect(() => void trackEvent('Coupoun Presented', { Platfrom: device.os }), []);
  return (
    <PaymentFrame title={t('newCouponTitle')}>
      <ScrollView keyboardShouldPersistTaps="handled">
        <QVNewCoupon keepsCodes onApplied={navigation.goBack} />
      </ScrollView>
    </PaymentFrame>
  );
}

/** The form alone, under the stack's header. */
export function QVNewCouponScreen() {
  return <QVNewCoupon />;
}
