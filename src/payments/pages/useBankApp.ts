import { useEffect } from 'react';
import { AppState } from 'react-native';

import { expectPayment, rememberPayment } from '#/subscriptions/shared/paying/earlierPayment';

/**
 * Many payments are approved in the bank's own app, and meanwhile a phone that is short of memory ends this one. Whoever
 * starts it again may have paid.
 */
export function useBankApp(planId: number | undefined, isSubscription = true): void {
  useEffect(() => {
    if (!isSubscription) return undefined;
    const subscription = AppState.addEventListener('change', (state) =>
      state === 'active' ? rememberPayment(planId) : expectPayment(),
    );
    return () => subscription.remove();
  }, [planId, isSubscription]);
}
