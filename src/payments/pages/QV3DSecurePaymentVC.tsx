import { useEffect } from 'react';

import { pending } from '#/core/pending';
import type { PlanPaymentOption } from '#/core/records/subscriptions';
import type { ScreenProps } from '#/core/routes';
import type { Upgrade } from '../dispatch/paymentContext';

type Params = Upgrade & {
  webViewUrl: string;
  methodType?: string;
  planId?: number;
  payment_type_id?: number;
  plan?: PlanPaymentOption;
  fawryStopCreditCard?: string;
  /** At this stop "QVWeAcceptPayment" opens with `plan`, `planKey` and `wantsReference` true. */
  fawryStopCreditCoupon?: string;
};

export function QV3DSecurePaymentVC(_props: ScreenProps<Params>) {
  useEffect(() => pending('QV3DSecurePaymentVC'), []);
  return null;
}
