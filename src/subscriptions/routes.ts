import type { RouteScreens } from '#/core/routes';
import { QVCompleteSubscriptionPopUp } from './result/QVCompleteSubscriptionPopUp';

export const subscriptionRoutes = {
  QVCompleteSubscriptionPopUp: () => QVCompleteSubscriptionPopUp,
} satisfies RouteScreens;
