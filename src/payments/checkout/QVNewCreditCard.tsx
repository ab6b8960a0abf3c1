import { useEffect } from 'react';

import { pending } from '#/core/pending';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import type { Upgrade } from '../dispatch/paymentContext';

type Params = Upgrade & {
  /** The package's plans, and the one whose price the member has seen. */
  item: { plans: PlanPaymentOption[]; minimum?: PlanPaymentOption; key?: string };
  subscriptionTitle?: string;
  /** The plan that a link asked for. */
  detectedRedirectPlan?: number | string | null;
};

export function QVNewCreditCard(_props: ScreenProps<Params>) {
  useEffect(() => pending('QVNewCreditCard'), []);
  return null;
}
