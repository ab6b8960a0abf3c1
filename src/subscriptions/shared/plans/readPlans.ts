import { getPaymentMethodsDetails } from '#/core/endpoints/subscriptions';
import { Constants } from '#/core/settings/constants';

export const packageFilter = (): string | undefined =>
  Constants.filterPackageName || Constants.pregnancyPackageName || undefined;

/** The plans on sale, with their packages. The package that a link has named narrows one request only. */
export function readPlans(query: { qvo_coupon_code?: string; upgrade_subscription?: 1 }) {
  const package_name = packageFilter();
  Constants.filterPackageName = null;
  return getPaymentMethodsDetails({ expand: 'packages,packages.packageAttributes', package_name, ...query });
}
