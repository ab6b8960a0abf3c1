import { useEffect } from 'react';

import { stackRoutes } from '#/core/navigation';
import { Constants } from '#/core/settings/constants';

/**
 * For the screens that list plans. A coupon holds until the last of them has closed: it doesn't belong to what the
 * member buys another time.
 */
export function usePurchaseLifetime(): void {
  useEffect(() => dropAbandonedPurchase, []);
}

function dropAbandonedPurchase(): void {
  if (stackRoutes().some(({ name }) => name === 'QVSubscriptionOverview' || name === 'QVPlansDurations'))
    return;
  Constants.couponCode = null;
  Constants.tempCoupon = null;
}
