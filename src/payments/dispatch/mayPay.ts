import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { earlierPayment } from '#/subscriptions/shared/earlierPayment';
import { nextPayment } from '#/subscriptions/shared/nextPayment';
import { goesOn, paymentTypeOf } from '#/subscriptions/shared/planRules';
import { askWhich } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { mayPayBesideBill } from '../shared/openBill';
import { factsOf, type Purchase } from './afterToken';

/**
 * Whether a payment may begin. A member who has left a bank's page, or was told of a failure too early, may have paid
 * already: then the result shows that.
 */
export async function mayPay(purchase: Purchase): Promise<boolean> {
  const earlier = await earlierPayment(Boolean(purchase.upgradeSubscription));
  if (!earlier) return (await mayPayBesidePlan(purchase)) && mayPayBesideBill();
  if (earlier.code !== 200) showAllResponseMessage(earlier);
  else if (purchase.navigation.isFocused()) {
    purchase.navigation.navigate('QVCompleteSubscriptionPopUp', { ...factsOf(purchase), isSuccess: true });
  }
  return false;
}

/**
 * A plan that is used up renews all the same. Once one that is paid in another way has taken its place, the app can't
 * cancel it any more.
 */
async function mayPayBesidePlan({ plan, navigation, upgradeSubscription }: Purchase): Promise<boolean> {
  const subscription = currentMember()?.subscription;
  const type = paymentTypeOf(subscription);
  if (!goesOn(subscription) || upgradeSubscription || !type || !plan || plan.payment_type_id === type)
    return true;
  const answer = await askWhich(
    t('planGoesOnTitle'),
    [
      [t('continue'), 'pay'],
      [t('cancelSubscription'), 'cancel'],
    ],
    [nextPayment(subscription), t('planGoesOnBody')].filter(Boolean).join('\n'),
  );
  if (answer === 'cancel') navigation.navigate('QVSubscriptionDetails');
  return answer === 'pay';
}
