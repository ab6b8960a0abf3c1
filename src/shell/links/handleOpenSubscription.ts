/*
 * Turns a subscription address into the screen it asks for, with guests signing in first. The plan
 * travels as a route parameter, while package and coupon go through `Constants`, set before any
 * sign-in.
 */
import { queryOf } from '#/core/links/addresses';
import { Constants } from '#/core/settings/constants';
import { openNamed } from '#/shell/notifications/openNamed';
import { AFTER_SIGN_IN, signInFirst } from './signInFirst';

/** Opens the subscription with the plan, the package and the coupon that its address names. */
export function handleOpenSubscription(isLoggedIn: boolean, url: string, done?: () => void): void {
  const query = queryOf(url);
  const plan = query.get('id') || query.get('qvo_subscription_plan_id');
  // A plan wins over a receipt, and the query is cut off first: only a path such as
  // `/subscribe/receipt/9` opens the details.
  const isReceipt = !plan && url.split('?')[0]?.includes('subscribe/receipt/');
  const packageName = query.get('package_name');
  const coupon = query.get('coupon_code');
  if (packageName) Constants.filterPackageName = packageName;
  if (coupon) Constants.tempCoupon = coupon;

  const open = () => {
    done?.();
    openNamed('QVMenuTab', {
      name: 'QVSubscriptionInfoVC',
      params: isReceipt
        ? { autoOpenDetails: true, autoOpenSubscribe: false }
        : { autoOpenSubscribe: true, ...(plan && { redirectPlanID: plan }) },
    });
  };
  if (isLoggedIn) open();
  else signInFirst(open, AFTER_SIGN_IN);
}
