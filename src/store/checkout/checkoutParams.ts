/*
 * Describes what one checkout hands from step to step: an address, a prescription's order or the
 * store's cart, and an order still to be paid. Each field is optional, so readers must cope with
 * its absence.
 */
import type { AddressId, NewAddress } from '#/core/records/orders';
import type { DrugDeliveryAddress } from '#/core/records/store';
import type { Placed } from './placeOrder';
import type { Bill } from './readTotals';

export type UnpaidOrder = { placed: Placed; bill: Bill; method?: string };

type PrescriptionCheckout = {
  consultation_id?: number;
  item?: DrugDeliveryAddress | NewAddress;
  phrId?: number;
  unpaid?: UnpaidOrder;
};

type StoreCheckout = {
  fromEcommerce?: boolean;
  mapData?: DrugDeliveryAddress | null;
  /** The cart's, until the store has sent the order's. */
  total?: number | null;
  openAddressesPopUp?: () => void;
};

export type CheckoutParams = { addressId?: AddressId } & PrescriptionCheckout & StoreCheckout;
