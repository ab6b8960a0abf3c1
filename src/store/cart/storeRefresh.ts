import {
  createCustomersCarts,
  getCustomersCarts,
  getGuestCart,
  mergeGuestCartToCustomerCart,
} from '#/core/endpoints';
import { once } from '#/core/endpoints/once';
import type { EcommerceCart, StoreRefusal } from '#/core/records/store';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { updateCartItems } from '#/core/store/actions';
import { storedValue } from '#/core/utils/storedValue';
import { joined } from '#/platform/joined';
import { asReply } from '#/store/products/productQueries';
import { updateWishList } from '#/store/shared/cartRefresh';
import { asCustomer } from '#/store/shared/storeToken';
import { useReply } from '#/ui/hooks/useReply';
import { forgetGuestCart, guestCartId, isMember, isRefused, refreshCart, replyOf } from './cartActions';

/** `refusal` is there when what a guest had collected could not be moved into the member's cart. */
type Outcome = { isRead: boolean; refusal?: StoreRefusal };

/**
 * Brings cart and wish list up to date. A member who has filled a cart as a guest gets that one merged first: those
 * who ask meanwhile wait for the same merge, since a second one would double the quantities.
 */
export const refreshStore = joined(
  async (): Promise<Outcome> => {
    await restoreCart();
    if (!isMember()) return { isRead: !(await guestCartId()) || (await refreshCart()) };
    const refusal = await mergeGuestCart();
    const [isRead] = await Promise.all([refreshCart(), updateWishList()]);
    return { isRead, refusal };
  },
  () => `${sessionNumber()} ${isMember()}`,
);

/** Refreshes when a screen of the store opens, after a login, and once a lost line is back. */
export const useStoreRefresh = () =>
  useReply(async () => {
    const { isRead, refusal } = await refreshStore();
    return asReply({}, isRead ? { refusal } : undefined);
  });

/** What the store no longer has will never be merged, or has been. */
const isGone = (answer: unknown) => (Object(answer) as StoreRefusal).parameters?.fieldName === 'cartId';

type GuestCart = { guestQuoteId: string; skus: string[] };

/** It has happened once each of the guest's products has another number of units in the member's cart. */
const merge = once(
  async ({ guestQuoteId }: GuestCart) => {
    const answer = await asCustomer(() => mergeGuestCartToCustomerCart({ guestQuoteId }));
    return replyOf<unknown>(answer, answer === true || isGone(answer));
  },
  async () => {
    const { items, code } = await asCustomer(getCustomersCarts);
    return items ? { code: 200, data: items } : { code };
  },
  (changed, { skus }) => skus.every((sku) => changed.some((line) => String(line.sku) === sku)),
  { name: 'merge', idOf: ({ sku, qty }) => `${sku} ${qty}` },
);

async function mergeGuestCart(): Promise<StoreRefusal | undefined> {
  const guestQuoteId = await guestCartId();
  if (!guestQuoteId) return undefined;
  const created = await asCustomer(() => createCustomersCarts({}));
  if (isRefused(created)) return created;
  const guests = await getGuestCart({ id: guestQuoteId });
  if (!guests.items && !isGone(guests)) return guests;
  const merged = await merge({ guestQuoteId, skus: (guests.items ?? []).map(({ sku }) => String(sku)) });
  if (merged.code !== 200 && !('earlier' in merged)) return { code: merged.code, ...Object(merged.data) };
  await forgetGuestCart();
  return undefined;
}

/** The state is saved less often than the cart's own entry, which so stands in until the store has answered. */
async function restoreCart(): Promise<void> {
  const stored = await storedValue<EcommerceCart>('cartData');
  const { store } = Constants;
  if (stored && !store?.getState().ecommerceData.cartData) store?.dispatch(updateCartItems(stored));
}
