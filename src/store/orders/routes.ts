import type { RouteScreens } from '#/core/routes';
import { QVConfirmOrder } from '#/store/checkout/QVConfirmOrder';

export const orderRoutes = {
  QVConfirmOrder: () => QVConfirmOrder,
} satisfies RouteScreens;
