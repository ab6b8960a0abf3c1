import { useEffect, useState } from 'react';

import {
  createCustomersCarts,
  getCustomersCarts,
  getGuestCart,
  mergeGuestCartToCustomerCart,
} from '#/core/endpoints';
import type { EcommerceCartItem, StoreRefusal } from '#/core/records/store';
import { sessionNumber } from '#/core/session/secureStore';
import { Constants } from '#/core/settings/constants';
import { updateCartItems } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { keyValue } from '#/platform/storage/keyValue';
import { updateWishList } from '#/store/shared/cartRefresh';
import { asCustomer } from '#/store/shared/storeToken';
import { forgetGuestCart, guestCartId, isMember, isRefused, refreshCart } from './cartActions';

/** `refusal` is there when what a guest had collected could not be moved into the member's cart. */
type Outcome = { isRead: boolean; refusal?: StoreRefusal };

let running: { owner: string; outcome: Promise<Outcome> } | undefined;

/**
 * Brings cart and wish list up to date. A member who has filled a cart as a guest gets that one merged first: those
 * who ask meanwhile wait for the same merge, since a second one would double the quantities.
 */
export function refreshStore(): Promise<Outcome> {
  const owner = `${sessionNumber()} ${isMember()}`;
  if (running?.owner === owner) return running.outcome;
  const outcome = (isMember() ? refreshForMember() : refreshForGuest()).finally(() => {
    if (running?.outcome === outcome) running = undefined;
  });
  running = { owner, outcome };
  return outcome;
}

/** Refreshes when a screen of the store opens, and after a login. */
export function useStoreRefresh() {
  const memberId = useAppSelector((state) => state.loggedUser?.userId);
  const [round, setRound] = useState(0);
  const [last, setLast] = useState<Outcome & { asked: string }>();
  const asked = `${memberId} ${round}`;

  useEffect(() => {
    let isWanted = true;
    refreshStore().then((outcome) => isWanted && setLast({ ...outcome, asked }));
    return () => {
      isWanted = false;
    };
  }, [asked]);

  const isLoading = last?.asked !== asked;
  return {
    isLoading,
    hasFailed: !isLoading && (!last.isRead || last.refusal !== undefined),
    reload: () => setRound(round + 1),
  };
}

async function refreshForGuest(): Promise<Outcome> {
  await restoreCart();
  return { isRead: !(await guestCartId()) || (await refreshCart()) };
}

async function refreshForMember(): Promise<Outcome> {
  await restoreCart();
  const refusal = await mergeGuestCart();
  const [isRead] = await Promise.all([refreshCart(), updateWishList()]);
  return { isRead, refusal };
}

async function mergeGuestCart(): Promise<StoreRefusal | undefined> {
  const guestQuoteId = await guestCartId();
  if (!guestQuoteId) return undefined;
  const answer = await asCustomer(async () => {
    const created = await createCustomersCarts({});
    return isRefused(created) ? created : mergeGuestCartToCustomerCart({ guestQuoteId });
  });
  const refusal: StoreRefusal = isRefused(answer) ? answer : {};
  const isRefusedByStore = refusal.message && !refusal.code;
  const isDone = answer === true || (isRefusedByStore ? isGone(refusal) : await hasMoved(guestQuoteId));
  if (!isDone) return refusal;
  await forgetGuestCart();
  return undefined;
}

/** A cart that the store no longer has will never be merged. */
const isGone = ({ parameters }: StoreRefusal) => parameters?.fieldName === 'cartId';

/** After a time-out or a gateway's answer, only the two carts tell whether the merge has happened. */
async function hasMoved(id: string): Promise<boolean> {
  const [guests, members] = await Promise.all([getGuestCart({ id }), asCustomer(getCustomersCarts)]);
  const isHeld = ({ sku }: EcommerceCartItem) => members.items?.some((line) => line.sku === sku);
  return guests.items?.every(isHeld) ?? isGone(guests);
}

/** The state is saved less often than the cart's own entry, which so stands in until the store has answered. */
async function restoreCart(): Promise<void> {
  try {
    const stored = JSON.parse((await keyValue.get('cartData')) ?? 'null');
    const { store } = Constants;
    if (stored && !store?.getState().ecommerceData.cartData) store?.dispatch(updateCartItems(stored));
  } catch {
    // A damaged entry is as good as none.
  }
}
