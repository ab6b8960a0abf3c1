import { checkCouponCode, getPaymentMethodsDetails } from '#/core/endpoints/subscriptions';
import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { isRefusal } from '#/core/service/responses';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { paymentAfter } from '#/subscriptions/shared/nextPayment';
import { isPlan } from '#/subscriptions/shared/planRules';
import { firstPrice, fullPrice, moneyText, priceToday } from '#/subscriptions/shared/prices';
import { askWhether } from '#/ui/overlays/askFirst';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { leftToRight } from '#/ui/text/leftToRight';
import type { Purchase } from './afterToken';
import { isStillToPay } from './mayPay';
import { replacesPlan } from './paymentContext';

const pricesOf = (plan: SubscriptionPlan) => [priceToday(plan), fullPrice(plan)].map(moneyText).join();

/** Then the member hears it, and the next try asks for the price without it. */
async function isCouponOver(): Promise<boolean> {
  const coupon_code = Constants.couponCode;
  const response = coupon_code ? await checkCouponCode({ coupon_code }) : undefined;
  if (!response || !isRefusal(response.code)) return false;
  Constants.couponCode = null;
  showAllResponseMessage(response);
  return true;
}

/**
 * A plan may have been on the screen for hours, and its price is taken without another word. So whoever would pay another
 * price than the one that shows is asked first. Answers with the plan at the price that they agree to.
 */
export async function agreesToPrice(purchase: Purchase): Promise<Partial<SubscriptionPlan> | undefined> {
  const { plan } = purchase;
  if (!plan) return {};
  const { code, data } = await getPaymentMethodsDetails({
    qvo_coupon_code: Constants.couponCode || undefined,
    upgrade_subscription: replacesPlan(purchase) ? 1 : undefined,
  });
  if (isRefusal(code) && (await isCouponOver())) return undefined;
  const now = code === 200 && data?.find((one) => isPlan(one, plan.qvo_subscription_plan_id));
  if (!now || pricesOf(now) === pricesOf(plan)) return plan;
  const isAgreed = await askWhether({
    title: t('priceHasChanged', leftToRight(moneyText(firstPrice(now)))),
    body: paymentAfter(now),
    yes: t('continue'),
    no: t('close'),
  });
  return isAgreed && (await isStillToPay(purchase)) ? now : undefined;
}
