import { getPaymentMethodsDetails } from '#/core/endpoints/subscriptions';
import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { Constants } from '#/core/settings/constants';
import { t } from '#/core/text/translate';
import { isPlan } from '#/subscriptions/shared/plans/planRules';
import { firstPrice, fullPrice, moneyText, priceToday } from '#/subscriptions/shared/plans/prices';
import { askWhether } from '#/ui/overlays/askFirst';
import type { Purchase } from './afterToken';

const pricesOf = (plan: SubscriptionPlan) => [priceToday(plan), fullPrice(plan)].map(moneyText).join();

/**
 * A plan may have been on the screen for hours, and its price is taken without another word. So whoever would pay another
 * price than the one that shows is asked first.
 */
export async function agreesToPrice({ plan, upgradeSubscription }: Purchase): Promise<boolean> {
  if (!plan) return true;
  const { code, data } = await getPaymentMethodsDetails({
    qvo_coupon_code: Constants.couponCode || undefined,
    upgrade_subscription: upgradeSubscription || undefined,
  });
  const now = code === 200 && data?.find((one) => isPlan(one, plan.qvo_subscription_plan_id));
  if (!now || pricesOf(now) === pricesOf(plan)) return true;
  return askWhether({
    title: t('priceHasChanged', moneyText(firstPrice(now))),
    yes: t('continue'),
    no: t('close'),
  });
}
