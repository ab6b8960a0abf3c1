import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

import type { Navigation } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { expectPayment, isPaymentOpen, rememberPayment } from '#/subscriptions/shared/earlierPayment';

const LOOKS_EVERY = 10_000;

/**
 * Many payments are approved in the bank's own app, and meanwhile a phone that is short of memory ends this one. Whoever
 * starts it again may have paid. `onBegun` closes the page: an earlier payment has arrived, or one from another phone,
 * and whoever approved this one too would pay twice.
 */
export function useBankApp(
  navigation: Navigation,
  planId: number | undefined,
  onBegun: () => void,
  isSubscription = true,
): void {
  const look = useEffectEvent(async () => {
    const { code } = await readMember();
    if (code === 200 && !isPaymentOpen()) onBegun();
  });
  useEffect(() => {
    if (!isSubscription) return undefined;
    const timer = setInterval(() => look(), LOOKS_EVERY);
    const subscription = AppState.addEventListener('change', (state) =>
      state === 'active' ? rememberPayment(planId) : expectPayment(),
    );
    // Its page may hang, and the approval come through after all.
    const stop = navigation.addListener('beforeRemove', ({ data: { action } }) => {
      if (['GO_BACK', 'POP'].includes(action.type)) expectPayment(true);
    });
    return () => {
      clearInterval(timer);
      subscription.remove();
      stop();
    };
  }, [navigation, planId, isSubscription]);
}
