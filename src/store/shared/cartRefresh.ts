import { createCustomersCarts, getCustomersCarts, getGuestCart, getMyWishList } from '#/core/endpoints/store';
import type { EcommerceCart, EcommerceWishList } from '#/core/records/store';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { updateCartItems, updateWishListItems } from '#/core/store/ecommerceData';
import { keyValue } from '#/platform/storage/keyValue';
import { asCustomer } from './storeToken';

const NO_SUCH_ENTITY = 'No such entity with %fieldName = %fieldValue';

/**
 * Reads the member's cart, or the guest cart of this id, and publishes it. Tells whether it could: if not, the last cart
 * stays.
 */
export async function updateCart(guestCartId?: string): Promise<boolean> {
  const session = sessionNumber();
  const cart: EcommerceCart = await (guestCartId
    ? getGuestCart({ id: guestCartId })
    : asCustomer(getCustomersCarts));
  const isMissing = cart.message === NO_SUCH_ENTITY;
  if (session !== sessionNumber() || !(isMissing || Array.isArray(cart.items))) return false;

  // What is put into it next may be for somebody else.
  if (!cart.items?.length) Constants.currentAddress = {};
  if (!guestCartId && isMissing && cart.parameters?.fieldName === 'customerId') createCustomersCarts({});
  keyValue.set('cartData', JSON.stringify(cart));
  Constants.store?.dispatch(updateCartItems(cart));
  return true;
}

/** After an order, which has emptied the member's cart. The next may go to somebody else. */
export function beginNextCart(): void {
  Constants.currentAddress = {};
  updateCart();
}

/** The same for the member's wish list. */
export async function updateWishList(): Promise<void> {
  const session = sessionNumber();
  const wishList: EcommerceWishList = await asCustomer(getMyWishList);
  const isRead = Array.isArray(wishList.items) || wishList.message === NO_SUCH_ENTITY;
  if (isRead && session === sessionNumber()) Constants.store?.dispatch(updateWishListItems(wishList));
}
