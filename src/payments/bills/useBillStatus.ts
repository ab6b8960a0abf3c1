import { useEffect, useEffectEvent } from 'react';
import { AppState } from 'react-native';

import { QVPusher } from '#/consultation/shared/QVPusher';
import { trackEvent } from '#/core/analytics';
import type { PreparedPayment } from '#/core/records/payments';
import type { Navigation } from '#/core/routes';
import { hasAccess } from '#/subscriptions/shared/hasAccess';

const AUTH_PATH = 'active/v1/subscriptions/efawateercom-auth';

/**
 * Waits for a bill that is paid in a bank's app, and then opens the result. It asks at once, whenever the member
 * leaves the app or returns, and whenever the bill's channel has news or trouble.
 */
export function useBillStatus(navigation: Navigation, methodType: string, bill?: PreparedPayment): void {
  const handleStatusUpdate = useEffectEvent(async () => {
    // Several checks may be under way. The first that succeeds takes the focus from this screen.
    if (!(await hasAccess()) || !navigation.isFocused()) return;
    navigation.navigate('QVCompleteSubscriptionPopUp', { methodType, subMethodType: '', isSuccess: true });
  });

  useEffect(() => {
    handleStatusUpdate();
    const subscription = AppState.addEventListener('change', () => handleStatusUpdate());
    return () => subscription.remove();
  }, []);

  useEffect(() => {
    const { auth_key, cluster = '', use_tls } = bill?.payment_config ?? {};
    if (!auth_key || !bill?.pusher_channel_name) return;
    const check = () => void handleStatusUpdate();
    trackEvent('Pusher Efawateercom Status', { state: JSON.stringify(QVPusher.getState()) });
    QVPusher.init({ auth_key, cluster, use_tls }, AUTH_PATH);
    const notices = { error: check, unavailable: check, failed: check };
    return QVPusher.connect(bill.pusher_channel_name, check, 'subscription-status', notices);
  }, [bill]);
}
