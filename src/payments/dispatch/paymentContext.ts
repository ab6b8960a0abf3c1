import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { CARD_PROCESSOR, goesOn, paymentTypeOf } from '#/subscriptions/shared/planRules';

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

/** A plan that the card processor charges is replaced by the next one that it charges. */
export function replacesPlan({ plan, upgradeSubscription }: Upgrade & { plan?: PlanPaymentOption }): boolean {
  const present = currentMember()?.subscription;
  const isCharged = goesOn(present) && paymentTypeOf(present) === CARD_PROCESSOR;
  return Boolean(upgradeSubscription) || (isCharged && Number(plan?.payment_type_id) === CARD_PROCESSOR);
}

/** How every request to prepare a payment begins. The coupon is the one that is applied at this moment. */
export const orderOf = (plan: PlanPaymentOption) => ({
  qvo_subscription_plan_id: plan.qvo_subscription_plan_id,
  qvo_coupon_code: Constants.couponCode,
});

/** The same for the card processor. */
export const processorOrder = (purchase: Upgrade & { plan?: PlanPaymentOption }) => ({
  ...(purchase.plan && orderOf(purchase.plan)),
  sub_payment_method_id: purchase.plan?.qvo_checkout_payment_method_id,
  upgrade_subscription: replacesPlan(purchase) ? 1 : purchase.upgradeSubscription,
});
