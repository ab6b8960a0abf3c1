import type { StoreCurrency } from '#/core/records/orders';
import type { EcommerceCart, EcommerceWishList } from '#/core/records/store';
import { type PathValue, store } from './endpoint';

export const getCategoriesListCustomApi = store.get('custom/categories');
export const getCategoriesList = store.get('categories');
export const getBrandsList = store.get('products/attributes/brand/options');
export const getProducts = store.get('products');
export const getCurrency = store.get('directory/currency')<StoreCurrency>;
export const createGuestCart = store.post('guest-carts');
export const getGuestCart = store.get('guest-carts/{id}')<EcommerceCart>;
export const addItemToGuestCart = store.post('guest-carts/{id}/items');
export const editProductOnGuestCart = store.put('guest-carts/{id}/items/{itemId}');
export const removeItemFromGuestCart = store.delete('guest-carts/{id}/items/{itemId}');
export const getGuestCartTotal = store.get('guest-carts/{cartId}/payment-information');
export const getCustomersCarts = store.get('carts/mine')<EcommerceCart>;
export const createCustomersCarts = store.post('carts/mine');
export const addItemToCustomersCarts = store.post('carts/mine/items');
export const editProductOnCustomerCart = store.put('carts/mine/items/{itemId}');
export const removeItemFromCustomerCart = store.delete('carts/mine/items/{itemId}');
export const mergeGuestCartToCustomerCart = store.post('customer/merge-guest-cart');
export const getCustomerCartTotal = store.get('carts/mine/totals');
export const setShippingInfo = store.post('carts/mine/shipping-information');
export const customerPlaceOrder = store.post('carts/mine/payment-information');
export const placeCustomerOrderUsingCreditCard = store.get('customer/login/force');
export const getMyWishList = store.get('wishlist')<EcommerceWishList>;
export const addItemToWishList = store.post('wishlist');

const removeFromWishList = store.delete('wishlist/{itemId}', { args: 'payload, id' });

export function removeItemFromWishList<Data = unknown>(item: { itemId: PathValue }) {
  return removeFromWishList<Data>({}, item.itemId);
}
