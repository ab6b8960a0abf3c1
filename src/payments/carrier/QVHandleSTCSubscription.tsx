import { useEffect } from 'react';

import { pending } from '#/core/pending';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { Navigation } from '#/core/routes';

export function QVHandleSTCSubscription(_props: { plan: PlanPaymentOption; navigation: Navigation }) {
  useEffect(() => pending('QVHandleSTCSubscription'), []);
  return null;
}
