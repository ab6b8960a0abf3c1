/*
 * Turns news about a prepared bill into a fresh read of the member, whatever the message says. No
 * message is taken as proof of payment; the result opens only through the callback given to
 * `usePaidElsewhere`.
 */
import { useEffect } from 'react';

import { QVPusher } from '#/consultation/shared/QVPusher';
import { trackEvent } from '#/core/analytics';
import type { PreparedPayment } from '#/core/records/payments';
import type { Navigation } from '#/core/routes';
import { readMember } from '#/core/session/readMember';
import { usePaidElsewhere } from '#/subscriptions/shared/paying/usePaidElsewhere';

const AUTH_PATH = 'active/v1/subscriptions/efawateercom-auth';

/** Waits for a bill that is paid in a bank's app, and whose channel may have news or trouble. Then opens the result. */
export function useBillStatus(navigation: Navigation, methodType: string, bill?: PreparedPayment): void {
  usePaidElsewhere(navigation, () =>
    navigation.navigate('QVCompleteSubscriptionPopUp', { methodType, isSuccess: true }),
  );

  useEffect(() => {
    const { auth_key, cluster = '', use_tls } = bill?.payment_config ?? {};
    // A bill without a key or a channel is not listened to.
    if (!auth_key || !bill?.pusher_channel_name) return;
    const check = () => void readMember();
    trackEvent('Pusher Efawateercom Status', { state: JSON.stringify(QVPusher.getState()) });
    QVPusher.init({ auth_key, cluster, use_tls }, AUTH_PATH);
    // Trouble on the channel leads to the same read, so a payment can still be noticed when its
    // message never comes.
    const notices = { error: check, unavailable: check, failed: check };
    return QVPusher.connect(bill.pusher_channel_name, check, 'subscription-status', notices);
  }, [bill]);
}
