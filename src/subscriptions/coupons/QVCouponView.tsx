import { useEffect } from 'react';
import { ScrollView } from 'react-native';

import { trackEvent } from '#/core/analytics';
import type { ScreenProps } from '#/core/routes';
import { t } from '#/core/text/translate';
import { PaymentFrame } from '#/payments/shared/PaymentFrame';
import { device } from '#/platform/device';
import { type CouponListeners, QVNewCoupon } from './QVNewCoupon';

/** Asks for a code above the entry, for a member who came by a coupon campaign. It always closes after a success. */
export function QVCouponView({
  navigation,
  route,
}: ScreenProps<CouponListeners & { goBackOnFinish?: boolean }>) {
  const { update, callback } = route.params ?? {};
  useEffect(() => void trackEvent('Coupoun Presented', { Platfrom: device.os }), []);
  const finish = () => {
    callback?.();
    navigation.goBack();
  };
  return (
    <PaymentFrame title={t('newCouponTitle')}>
      <ScrollView keyboardShouldPersistTaps="handled">
        <QVNewCoupon keepsCodes update={update} callback={finish} />
      </ScrollView>
    </PaymentFrame>
  );
}

/** The form alone, under the stack's header. */
export function QVNewCouponScreen() {
  return <QVNewCoupon />;
}
