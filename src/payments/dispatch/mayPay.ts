import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { earlierPayment, unconfirmedPlan } from '#/subscriptions/shared/earlierPayment';
import { mayPlanGoOn } from '#/subscriptions/shared/mayPlanGoOn';
import { lacksCourierMoney } from '#/subscriptions/shared/planRules';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { mayPayBesideBill, settleBill } from '../shared/openBill';
import { factsOf, type Purchase } from './afterToken';
import { replacesPlan } from './paymentContext';

/**
 * Whether a payment may begin. A member who has left a bank's page, or was told of a failure too early, may have paid
 * already: then the result shows that.
 */
export async function mayPay(purchase: Purchase): Promise<boolean> {
  const inDoubt = unconfirmedPlan();
  const earlier = await earlierPayment(Boolean(purchase.upgradeSubscription));
  if (!earlier) {
    // Who has said that a bill is paid has just been asked whether they pay again.
    settleBill(inDoubt);
    if (!(await mayPayAfterCourier())) return false;
    return (replacesPlan(purchase) || (await mayPlanGoOn())) && mayPayBesideBill();
  }
  if (earlier.code !== 200) showAllResponseMessage(earlier);
  else if (purchase.navigation.isFocused()) {
    purchase.navigation.navigate('QVCompleteSubscriptionPopUp', { ...factsOf(purchase), isSuccess: true });
  }
  return false;
}

async function mayPayAfterCourier(): Promise<boolean | undefined> {
  if (!lacksCourierMoney(currentMember()?.subscription)) return true;
  const [title, body] = [t('payAgainTitle'), t('courierMoneyMissing')];
  return askWhether({ title, body, yes: t('payAgain'), no: t('close') });
}
