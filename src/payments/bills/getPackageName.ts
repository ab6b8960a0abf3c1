import type { PlanPaymentOption, SubscriptionPackage } from '#/core/records/subscriptions';
import { isShownPackage, packageName } from '#/subscriptions/shared/plans/packages';

/** What a bill is for: the plan's own package, else the first that is on offer, else the plan itself. */
export function getPackageName({ packages, qvo_package_id, display_name }: PlanPaymentOption): string {
  const fits = qvo_package_id
    ? (one: SubscriptionPackage) => one.qvo_package_id === qvo_package_id
    : isShownPackage;
  const named = packages?.find(fits) ?? packages?.[0];
  return named ? packageName(named) : (display_name ?? '');
}
