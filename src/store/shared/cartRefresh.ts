import { createCustomersCarts, getCustomersCarts, getGuestCart, getMyWishList } from '#/core/endpoints/store';
import type { EcommerceCart, EcommerceWishList } from '#/core/records/store';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { updateCartItems, updateWishListItems } from '#/core/store/ecommerceData';
import { keyValue } from '#/platform/storage/keyValue';
import { asCustomer } from './storeToken';

const NO_SUCH_ENTITY = 'No such entity with %fieldName = %fieldValue';

/**
 * Reads the member's cart, or the guest cart of this id, and publishes it. The callback has it before the state does.
 * When the read fails, the last cart stays and the callback is not called.
 */
export async function updateCart(
  guestCartId: string | number,
  callback?: ((cart: EcommerceCart) => void) | null,
  isMember = false,
): Promise<void> {
  const session = sessionNumber();
  const cart: EcommerceCart = await (isMember
    ? asCustomer(getCustomersCarts)
    : getGuestCart({ id: guestCartId }));
  const isMissing = cart.message === NO_SUCH_ENTITY;
  if (session !== sessionNumber() || !(isMissing || Array.isArray(cart.items))) return;

  if (isMember && isMissing && cart.parameters?.fieldName === 'customerId') createCustomersCarts({});
  keyValue.set('cartData', JSON.stringify(cart));
  callback?.(cart);
  Constants.store?.dispatch(updateCartItems(cart));
}

/** After an order, which has emptied the member's cart. The next may go to somebody else. */
export function beginNextCart(): void {
  Constants.currentAddress = {};
  updateCart(0, null, true);
}

/** The same for the member's wish list. */
export async function updateWishList(): Promise<void> {
  const session = sessionNumber();
  const wishList: EcommerceWishList = await asCustomer(getMyWishList);
  const isRead = Array.isArray(wishList.items) || wishList.message === NO_SUCH_ENTITY;
  if (isRead && session === sessionNumber()) Constants.store?.dispatch(updateWishListItems(wishList));
}
