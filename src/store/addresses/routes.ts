/*
 * Pairs the route names of the address screens with functions that return their components;
 * `satisfies` checks the shape yet keeps the exact names in the type.
 */
import type { RouteScreens } from '#/core/routes';
import { QVDrugDeliveryChooseAddress } from './QVDrugDeliveryChooseAddress';
import { QVDrugDeliveryCountries } from './QVDrugDeliveryCountries';
import { QVDrugDeliveryFailed } from './QVDrugDeliveryFailed';
import { QVMyAddresses } from './QVMyAddresses';

export const addressRoutes = {
  QVMyAddresses: () => QVMyAddresses,
  QVDrugDeliveryChooseAddress: () => QVDrugDeliveryChooseAddress,
  QVDrugDeliveryCountries: () => QVDrugDeliveryCountries,
  QVDrugDeliveryFailed: () => QVDrugDeliveryFailed,
} satisfies RouteScreens;
