import { stackRoutes } from '#/core/navigation';
import type { RouteName } from '#/core/routes';

const PURCHASE: RouteName[] = [
  'QVSubscriptionOverview',
  'QVPlansDurations',
  'QVNewCreditCard',
  'QVCreditCardPayment',
  'QVCompleteSubscriptionPopUp',
];

/** Whether a purchase is open, be it under others. */
export const isBuying = () => stackRoutes().some(({ name }) => PURCHASE.includes(name));
