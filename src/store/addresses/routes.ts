import type { RouteScreens } from '#/core/routes';
import { QVDrugDeliveryChooseAddress } from './QVDrugDeliveryChooseAddress';

export const addressRoutes = {
  QVDrugDeliveryChooseAddress: () => QVDrugDeliveryChooseAddress,
} satisfies RouteScreens;
