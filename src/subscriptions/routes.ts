import type { RouteScreens } from '#/core/routes';
import { QVCouponView, QVNewCouponScreen } from './coupons/QVCouponView';
import { QVSubscriptionOverview } from './entry/QVSubscriptionOverview';
import { QVCompleteSubscriptionPopUp } from './result/QVCompleteSubscriptionPopUp';

export const subscriptionRoutes = {
  QVSubscriptionOverview: () => QVSubscriptionOverview,
  QVCouponView: () => QVCouponView,
  QVNewCoupon: () => QVNewCouponScreen,
  QVCompleteSubscriptionPopUp: () => QVCompleteSubscriptionPopUp,
} satisfies RouteScreens;
