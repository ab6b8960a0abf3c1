import type { Navigation } from '#/core/routes';
import { QVCouponInput } from '../coupons/QVCouponInput';
import { appliedCode, useCoupon } from '../entry/useAppliedCoupon';

/** For a list of plans that were read before: another coupon has them read again, where every purchase begins. */
export function CouponAbovePlans({ navigation }: { navigation: Navigation }) {
  const { code, follow } = useCoupon();
  const update = () => {
    follow();
    if (code !== appliedCode()) navigation.popTo('QVSubscriptionOverview', undefined, { merge: true });
  };
  return <QVCouponInput code={code} onUpdateCoupon={update} isInFront={navigation.isFocused} />;
}
