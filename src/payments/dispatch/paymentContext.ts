import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { Constants } from '#/core/settings/constants';

/** A reference to a screen's `QVLoader`, or to anything else that shows that the app is busy. */
export type LoaderHolder = { current?: { show(): void; hide(): void } | null };

/** 1 when the purchase replaces or renews the member's running plan. */
export type Upgrade = { upgradeSubscription?: 0 | 1 };

export type PaymentContext<Plan = PlanPaymentOption> = Upgrade & {
  plan: Plan;
  navigation: Navigation;
  /** Shows from the press to the purchase's next step. */
  loader?: LoaderHolder;
};

/** How every request to prepare a payment begins. The coupon is the one that is applied at this moment. */
export const orderOf = (plan: PlanPaymentOption) => ({
  qvo_subscription_plan_id: plan.qvo_subscription_plan_id,
  qvo_coupon_code: Constants.couponCode,
});
