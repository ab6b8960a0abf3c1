import { useEffect } from 'react';

import { stackRoutes } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';

/** For the screens that list plans: a coupon holds until the last of them has closed. */
export function useCouponLifetime(): void {
  useEffect(() => dropUnusedCoupon, []);
}

function dropUnusedCoupon(): void {
  if (stackRoutes().some(({ name }) => name === 'QVSubscriptionOverview' || name === 'QVPlansDurations'))
    return;
  Constants.couponCode = null;
  Constants.tempCoupon = null;
}
