import { useEffect } from 'react';
import { AppState } from 'react-native';

import type { Navigation } from '#/core/routes';
import { expectPayment, rememberPayment } from '#/subscriptions/shared/earlierPayment';

/**
 * Many payments are approved in the bank's own app, and meanwhile a phone that is short of memory ends this one. Whoever
 * starts it again may have paid.
 */
export function useBankApp(navigation: Navigation, planId?: number, isSubscription = true): void {
  useEffect(() => {
    if (!isSubscription) return undefined;
    const subscription = AppState.addEventListener('change', (state) =>
      state === 'active' ? rememberPayment(planId) : expectPayment(),
    );
    // Its page may hang, and the approval come through after all.
    const stop = navigation.addListener('beforeRemove', ({ data: { action } }) => {
      if (['GO_BACK', 'POP'].includes(action.type)) expectPayment(true);
    });
    return () => {
      subscription.remove();
      stop();
    };
  }, [navigation, planId, isSubscription]);
}
