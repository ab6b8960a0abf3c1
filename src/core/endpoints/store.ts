import type { OrderTotals, StoreCurrency } from '#/core/records/orders';
import type {
  BrandOption,
  EcommerceCart,
  EcommerceCartItem,
  EcommerceCategory,
  EcommerceProduct,
  EcommerceWishList,
  StoreRefusal,
  StoreReply,
} from '#/core/records/store';
import { type PathValue, store } from './endpoint';

type Line = StoreReply<EcommerceCartItem>;
type Total = { grand_total: number };
/** A bare true, or an id. */
type Done = true | string | number | StoreRefusal;

export const getCategoriesListCustomApi = store.get('custom/categories')<StoreReply<EcommerceCategory>>;
export const getCategoriesList = store.get('categories')<StoreReply<EcommerceCategory>>;
export const getBrandsList = store.get('products/attributes/brand/options')<BrandOption[] | StoreRefusal>;
export const getProducts = store.get('products')<
  StoreReply<{ items: EcommerceProduct[]; total_count: number }>
>;
export const getCurrency = store.get('directory/currency')<StoreCurrency>;
export const createGuestCart = store.post('guest-carts')<string | StoreRefusal>;
export const getGuestCart = store.get('guest-carts/{id}')<EcommerceCart>;
export const addItemToGuestCart = store.post('guest-carts/{id}/items')<Line>;
export const editProductOnGuestCart = store.put('guest-carts/{id}/items/{itemId}')<Line>;
export const removeItemFromGuestCart = store.delete('guest-carts/{id}/items/{itemId}')<Done>;
export const getGuestCartTotal = store.get('guest-carts/{cartId}/payment-information')<
  StoreReply<{ totals: Total }>
>;
export const getCustomersCarts = store.get('carts/mine')<EcommerceCart>;
export const createCustomersCarts = store.post('carts/mine')<Done>;
export const addItemToCustomersCarts = store.post('carts/mine/items')<Line>;
export const editProductOnCustomerCart = store.put('carts/mine/items/{itemId}')<Line>;
export const removeItemFromCustomerCart = store.delete('carts/mine/items/{itemId}')<Done>;
export const mergeGuestCartToCustomerCart = store.post('customer/merge-guest-cart')<Done>;
export const getCustomerCartTotal = store.get('carts/mine/totals')<StoreReply<Total>>;
export const setShippingInfo = store.post('carts/mine/shipping-information')<StoreReply<OrderTotals>>;
export const customerPlaceOrder = store.post('carts/mine/payment-information')<Done>;
export const placeCustomerOrderUsingCreditCard = store.get('customer/login/force');
export const getMyWishList = store.get('wishlist')<EcommerceWishList>;
export const addItemToWishList = store.post('wishlist')<Done>;

const removeFromWishList = store.delete('wishlist/{itemId}', { args: 'payload, id' })<Done>;

export function removeItemFromWishList(item: { itemId: PathValue }) {
  return removeFromWishList({}, item.itemId);
}
