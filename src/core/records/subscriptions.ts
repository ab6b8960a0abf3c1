import type { FreeRecord } from './values';

export type Subscription = FreeRecord & {
  qvo_subscription_status_id?: number;
  subscriptionPlan?: FreeRecord;
};
