import type { PlanPaymentOption, SubscriptionPackage, SubscriptionPlan } from '#/core/records/subscriptions';
import { isRTL } from '#/platform/language';

/** The service's own groupings of plans, which nobody buys as packages. */
const INTERNAL_PACKAGE_IDS = [1, 15];

export function isShownPackage({ qvo_package_id: id, status }: SubscriptionPackage): boolean {
  return Boolean(id) && !INTERNAL_PACKAGE_IDS.includes(id) && status === 'active';
}

/** The package that stands for a plan: its last real one, or else its first. */
export function displayPackage(plan?: Partial<SubscriptionPlan>): SubscriptionPackage | undefined {
  const packages = plan?.packages?.filter(Boolean) ?? [];
  return packages.findLast((one) => !INTERNAL_PACKAGE_IDS.includes(one.qvo_package_id)) ?? packages[0];
}

export function packageName(info?: SubscriptionPackage): string {
  return (isRTL() ? info?.arabic_name : info?.english_name) ?? '';
}

/** A plan by its package's name, where it has one. */
export const planName = (plan: Partial<PlanPaymentOption>): string =>
  packageName(displayPackage(plan)) || (plan.display_name ?? plan.name ?? '');

export function packageDescription(info?: SubscriptionPackage): string {
  return (isRTL() ? info?.arabic_description : info?.english_description) ?? '';
}
