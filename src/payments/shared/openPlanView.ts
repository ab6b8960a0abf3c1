import { rememberScreen } from '#/core/navigation';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';
import { mayPay } from '../dispatch/mayPay';
import type { LoaderHolder, PaymentContext, Upgrade } from '../dispatch/paymentContext';
import { roadOf } from '../dispatch/roads';

export type { LoaderHolder };

/** The screens, by their navigation, whose purchase has not yet reached its next step. */
const starting = new WeakSet<Navigation>();

/** Starts the purchase of a plan in the way that its option names. Presses while one is starting do nothing. */
export function openPlanView(
  plan: PlanPaymentOption,
  navigation: Navigation,
  loader?: LoaderHolder,
  { upgradeSubscription = 0 }: Upgrade = {},
): void {
  if (starting.has(navigation)) return;
  starting.add(navigation);
  loader?.current?.show();
  start({ plan, navigation, upgradeSubscription, loader }).finally(() => {
    starting.delete(navigation);
    loader?.current?.hide();
  });
}

async function start(context: PaymentContext): Promise<void> {
  const isInFront = rememberScreen();
  if ((await mayPay(context)) && isInFront()) await roadOf(context.plan)(context);
}
