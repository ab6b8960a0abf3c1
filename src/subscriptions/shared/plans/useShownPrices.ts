import { useState } from 'react';

import { stackRoutes } from '#/core/navigation';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';
import { useReturn } from '#/ui/hooks/useReturn';

const ENTRY = 'QVSubscriptionOverview';

const appliedCode = () => Constants.couponCode || null;

/**
 * For screens that show a plan's price and lead to its payment, which carries the coupon of that moment. A link may
 * have opened the plans above them, where the coupon was changed: then the plans are shown again, with their prices.
 * A payment that is prepared keeps its own.
 */
export function useShownPrices(navigation: Navigation, isPrepared = false): void {
  const [code] = useState(appliedCode);
  useReturn(navigation, () => {
    if (isPrepared || code === appliedCode() || !stackRoutes().some(({ name }) => name === ENTRY)) return;
    navigation.popTo(ENTRY, undefined, { merge: true });
  });
}
