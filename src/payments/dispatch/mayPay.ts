import { currentMember } from '#/core/session/currentMember';
import { t } from '#/core/text/translate';
import { steadyNow } from '#/platform/steadyClock';
import { earlierPayment, unconfirmedPlan } from '#/subscriptions/shared/earlierPayment';
import { mayPlanGoOn } from '#/subscriptions/shared/mayPlanGoOn';
import { lacksCourierMoney } from '#/subscriptions/shared/planRules';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { mayPayBesideBill, settleBill } from '../shared/openBill';
import { factsOf, type Purchase } from './afterToken';
import { replacesPlan } from './paymentContext';

/** Nobody has read and answered a question by then. */
const NOTHING_ASKED_MS = 1000;

/** Whether a payment may begin. */
export async function mayPay(purchase: Purchase): Promise<boolean> {
  const inDoubt = unconfirmedPlan();
  if (!(await isStillToPay(purchase))) return false;
  // Who has said that a bill is paid has just been asked whether they pay again.
  settleBill(inDoubt);
  const askedAt = steadyNow();
  const isMeant =
    (await mayPayAfterCourier()) &&
    (replacesPlan(purchase) || (await mayPlanGoOn())) &&
    (await mayPayBesideBill());
  if (!isMeant) return false;
  return steadyNow() < askedAt + NOTHING_ASKED_MS || isStillToPay(purchase);
}

/**
 * A member who has left a bank's page, or was told of a failure too early, may have paid already: then the result shows that.
 * Whoever has answered a question is looked at once more, since it may have stood there for minutes, while a bill was paid.
 */
export async function isStillToPay(purchase: Purchase): Promise<boolean> {
  const earlier = await earlierPayment(Boolean(purchase.upgradeSubscription));
  if (!earlier) return true;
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
