import type {
  AddressId,
  CartId,
  Order,
  OrderPaymentMethod,
  OrderTotals,
  PrescriptionProducts,
} from '#/core/records/orders';
import type { DeliveryRange, DrugDeliveryAddress } from '#/core/records/store';
import type { Unread } from '#/core/records/values';
import { isSameId } from '#/core/utils/ids';
import { about, api } from './endpoint';
import { once } from './once';

const ofAddresses = about('addresses');
const ofOrders = about('orders');

export const createMagentoToken = api.get('order/generate-token')<{ token?: string }>;
export const getDrugLabsAndSellerData = about('consultations').get(
  'order/consultation-products',
)<PrescriptionProducts>;
export const getDrugsFromMagento = api.get('order/products');
export const createDrugDeliveryUser = api.post('order/create-customer');
export const createDrugDeliveryCart = api.get('order/create-cart')<{ cart_id?: CartId }>;
/** The cart can't be read. Setting the item's quantity tells as well whether it is there. */
export const addDrugToCart = once(
  api.post('order/add-to-cart'),
  (line: { cart_id?: CartId; sku: string; qty: number }) => updateGuestCart(line),
  () => true,
  { name: 'addDrugToCart', apartBy: ['cart_id', 'sku'] },
);
export const addAllDrugsToCart = api.post('order/bulk-add-to-cart')<{ cart_id?: CartId }>;
export const updateGuestCart = api.put('order/update-cart');
export const removeDrugFromCart = api.delete('order/remove-from-cart');
export const drugDeliveryClearCart = api.post('order/clear-cart');
export const getDrugDeliveryAddresses = ofAddresses.list('order/addresses')<DrugDeliveryAddress>;
export const getDrugDeliveryAddressPerId = ofAddresses.get('orders/address/{id}')<DrugDeliveryAddress>;
export const CreateDrugDeliveryAddress = once(
  ofAddresses.post('order/add-address')<AddressId>,
  () => getDrugDeliveryAddresses({}),
  (all, { addressName, addressStreet, city }: { addressName: string; addressStreet: string; city: string }) =>
    all.findLast(
      ({ street, ...one }) => street[0] === addressName && street[2] === addressStreet && one.city === city,
    )?.id,
  { name: 'CreateDrugDeliveryAddress' },
);
export const editDrugDeliveryAddress = ofAddresses.post('order/edit-address')<AddressId>;
export const deleteDrugDeliveryAddress = once(
  ofAddresses.delete('order/delete-address')<Unread>,
  (_: { address_id: AddressId }) => getDrugDeliveryAddresses({}),
  (all, { address_id }) => !all.some(({ id }) => isSameId(id, address_id)),
  { name: 'deleteDrugDeliveryAddress', apartBy: ['address_id'] },
);
export const getDrugDeliveryProviderInfo = api.get('order/pharmacy-info')<DeliveryRange>;
export const getShippingMethodsInfo = api.get('order/shipping-methods');
export const setShippingAddressForDrugDeliveryOrders = api.post('order/shipping')<OrderTotals>;
export const getPaymentMethods = api.list('order/payment-methods')<OrderPaymentMethod>;
export const getLabsTimeslots = ofOrders.get('order/future-lab-timeslots')<string[]>;
const placeOrder = ofOrders.post('order/place-order')<{ redirect_url?: string }>;
export const submitDrugOrder = once(
  // The server has the rest in its cart. What it costs, and when samples are taken, tells one order from the next.
  ({ bill, ...order }: { bill?: unknown }) => placeOrder(order),
  () => orderHistory({}),
  // Only the answer that was lost knew the page on which such a one is paid.
  (orders): { redirect_url?: string } | false =>
    orders.some(({ status }) => status !== 'pending_payment') && {},
  { name: 'submitDrugOrder', idOf: (order) => order.entity_id },
);
export const checkDrugsOrderRedirect = ofOrders.post('order/success-redirect');
export const orderHistory = ofOrders.list('order/history')<Order>;
export const createEventForStreamEngine = api.post('events/drug-delivery-system');
