import type { RouteScreens } from '#/core/routes';
import { QVConfirmOrder } from '#/store/checkout/QVConfirmOrder';
import { QVBookDayForLabVisit } from '#/store/lab_visit/QVBookDayForLabVisit';
import { QVChooseLabLocation } from '#/store/lab_visit/QVChooseLabLocation';
import { QVCompleteUserInfoForLabOrder } from '#/store/lab_visit/QVCompleteUserInfoForLabOrder';
import { QVDrugDelivery } from '#/store/prescription/QVDrugDelivery';
import { QVActionSheetDrugDeliveryAddresses } from '#/store/shared/QVActionSheetDrugDeliveryAddresses';
import { QVMyOrder } from './QVMyOrder';
import { QVMyOrderDetails } from './QVMyOrderDetails';
import { QVOrderSubmitted } from './QVOrderSubmitted';

export const orderRoutes = {
  QVDrugDelivery: () => QVDrugDelivery,
  QVActionSheetDrugDeliveryAddresses: () => QVActionSheetDrugDeliveryAddresses,
  QVChooseLabLocation: () => QVChooseLabLocation,
  QVBookDayForLabVisit: () => QVBookDayForLabVisit,
  QVCompleteUserInfoForLabOrder: () => QVCompleteUserInfoForLabOrder,
  QVConfirmOrder: () => QVConfirmOrder,
  QVOrderSubmitted: () => QVOrderSubmitted,
  QVMyOrder: () => QVMyOrder,
  QVMyOrderDetails: () => QVMyOrderDetails,
} satisfies RouteScreens;
