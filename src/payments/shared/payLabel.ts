import type { SubscriptionPlan } from '#/core/records/subscriptions';
import { t } from '#/core/text/translate';
import { moneyText, priceToday } from '#/subscriptions/shared/prices';
import { leftToRight } from '#/ui/text/leftToRight';

/** What the button says that takes a plan's price. Above an open keyboard it may be all that is in sight. */
export function payLabel(plan: Partial<SubscriptionPlan>): string {
  const price = priceToday(plan);
  return price.amount > 0 ? t('payAmountNow', leftToRight(moneyText(price))) : t('subscribeBtn');
}
