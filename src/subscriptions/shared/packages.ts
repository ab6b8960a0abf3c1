import type { SubscriptionPackage } from '#/core/records/subscriptions';

/** The service's own groupings of plans, which nobody buys as packages. */
export const INTERNAL_PACKAGE_IDS = [1, 15];

export function isShownPackage({ qvo_package_id: id, status }: SubscriptionPackage): boolean {
  return Boolean(id) && !INTERNAL_PACKAGE_IDS.includes(id) && status === 'active';
}
