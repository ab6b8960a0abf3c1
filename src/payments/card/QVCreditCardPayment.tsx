import { useEffect } from 'react';

import { pending } from '#/core/pending';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';

type Params = { plan?: PlanPaymentOption; updatePaymentInfo?: boolean; Source?: string };

export function QVCreditCardPayment(_props: ScreenProps<Params>) {
  useEffect(() => pending('QVCreditCardPayment'), []);
  return null;
}
