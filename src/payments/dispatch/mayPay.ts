import { earlierPayment } from '#/subscriptions/shared/paying/earlierPayment';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { factsOf, type Purchase } from './afterToken';

/**
 * Whether a payment may begin. A member who has left a bank's page, or was told of a failure too early, may have paid
 * already: then the result shows that.
 */
export async function mayPay(purchase: Purchase): Promise<boolean> {
  const earlier = await earlierPayment(Boolean(purchase.upgradeSubscription));
  if (!earlier) return true;
  if (earlier.code !== 200) showAllResponseMessage(earlier);
  else if (purchase.navigation.isFocused()) {
    purchase.navigation.navigate('QVCompleteSubscriptionPopUp', { ...factsOf(purchase), isSuccess: true });
  }
  return false;
}
