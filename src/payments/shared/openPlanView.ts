import { pending } from '#/core/pending';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import type { LoaderHolder, Upgrade } from '../dispatch/paymentContext';

export type { LoaderHolder };

/** Starts the purchase of a plan in the way that its option names. Presses while one is starting do nothing. */
export function openPlanView(
  _plan: PlanPaymentOption,
  _navigation: Navigation,
  _loaderRef?: LoaderHolder,
  _upgrade: Upgrade = {},
): void {
  pending('openPlanView');
}
