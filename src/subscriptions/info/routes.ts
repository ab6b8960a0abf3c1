/*
 * Maps each route name to a function that returns its screen; satisfies checks the shape while
 * keeping the exact names.
 */
import type { RouteScreens } from '#/core/routes';
import { QVSubscriptionDetails } from './QVSubscriptionDetails';
import { QVSubscriptionInfoVC } from './QVSubscriptionInfoVC';
import { QVUnsubscribeVC } from './QVUnsubscribeVC';

export const subscriptionInfoRoutes = {
  QVSubscriptionInfoVC: () => QVSubscriptionInfoVC,
  QVSubscriptionDetails: () => QVSubscriptionDetails,
  QVUnsubscribeVC: () => QVUnsubscribeVC,
} satisfies RouteScreens;
