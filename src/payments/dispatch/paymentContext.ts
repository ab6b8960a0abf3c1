import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';

/** A reference to a screen's `QVLoader`, or to anything else that shows that the app is busy. */
export type LoaderHolder = { current?: { show(): void; hide(): void } | null };

/** 1 when the purchase replaces or renews the member's running plan. */
export type Upgrade = { upgradeSubscription?: 0 | 1 };

export type PaymentContext<Plan = PlanPaymentOption> = Upgrade & {
  plan: Plan;
  navigation: Navigation;
  startLoading(): void;
  stopLoading(): void;
};
