import { pending } from '#/core/pending';
import type { SubscriptionPlan } from '#/core/records/subscriptions';

export function extractFrequency(_plan: Pick<SubscriptionPlan, 'type' | 'number_of_days'>): string {
  pending('extractFrequency');
  return '';
}
