import { useEffect } from 'react';

import {
  addItemToCustomersCarts,
  addItemToGuestCart,
  createCustomersCarts,
  createGuestCart,
  editProductOnCustomerCart,
  editProductOnGuestCart,
  getCustomerCartTotal,
  getGuestCartTotal,
  removeItemFromCustomerCart,
  removeItemFromGuestCart,
} from '#/core/endpoints';
import { once } from '#/core/endpoints/once';
import type { EcommerceCartItem, StoreRefusal, StoreReply } from '#/core/records/store';
import { getErrorMsg } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { updateCartItemsNumber } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { t } from '#/core/text/translate';
import { joined } from '#/platform/joined';
import { keyValue } from '#/platform/storage/keyValue';
import { isSameProduct } from '#/store/products/productRules';
import { updateCart } from '#/store/shared/cartRefresh';
import { asCustomer } from '#/store/shared/storeToken';
import { QVAlert } from '#/ui/overlays/QVAlert';

const GUEST_CART = 'magentoGuestCart';
const UNAVAILABLE = 'Product that you are trying to add is not available.';

export const isMember = (): boolean => Boolean(currentMember());
export const guestCartId = async () => (await keyValue.get(GUEST_CART)) || undefined;
export const forgetGuestCart = () => keyValue.remove(GUEST_CART);

/** The store has no cart for this member yet, or has thrown a guest's away. */
function isCartMissing({ parameters }: StoreRefusal): boolean {
  return parameters?.fieldName === 'customerId' || parameters?.fieldName === 'cartId';
}

/** How many units the cart holds. The checkout reads the number from the state. */
export function useUnitsInCart(): number {
  const dispatch = useAppDispatch();
  const lines = useAppSelector((state) => state.ecommerceData.cartData?.items);
  const units = (lines ?? []).reduce((sum, { qty = 1 }) => sum + qty, 0);
  useEffect(() => void dispatch(updateCartItemsNumber(units)), [dispatch, units]);
  return units;
}

/** Reads the member's or the guest's cart into the state, and says whether it could. */
export async function refreshCart(): Promise<boolean> {
  const id = isMember() ? 0 : await guestCartId();
  let isRead = false;
  if (id !== undefined) await updateCart(id, () => (isRead = true), id === 0);
  return isRead;
}

type Units = { sku: string; qty: number; before: number };

export const linesInCart = () => Constants.store?.getState().ecommerceData.cartData?.items ?? [];
const unitsOf = (lines: EcommerceCartItem[], sku: string) =>
  lines.filter((line) => isSameProduct(line, { sku })).reduce((sum, { qty = 1 }) => sum + qty, 0);

/** An answer of the store as a reply. A refusal of its own has words, and no code. */
export function replyOf<Answer>(answer: Answer, isDone: boolean): ApiResponse<Answer> {
  const { code, message } = Object(answer) as StoreRefusal;
  return { code: isDone ? 200 : (code ?? (message ? 422 : 500)), data: answer };
}

export const isInCart = (sku: string, qty: number) => unitsOf(linesInCart(), sku) >= qty;

const addUnits = once(
  async ({ sku, qty }: Units) => {
    const answer = await (isMember() ? addForMember({ sku, qty }) : addForGuest({ sku, qty }));
    return replyOf(answer, answer.item_id !== undefined);
  },
  async () => ((await refreshCart()) ? { code: 200, data: linesInCart() } : {}),
  (lines, { sku, qty, before }) =>
    unitsOf(lines, sku) >= before + qty && lines.find((line) => isSameProduct(line, { sku })),
  { name: 'addUnits', apartBy: ['sku'] },
);

/** Says whether the store has taken the units. Where it has not, the user is told why. */
export async function addToCart(sku: string, qty: number): Promise<boolean> {
  const reply = await addUnits({ sku, qty, before: unitsOf(linesInCart(), sku) });
  if (reply.code !== 200) showStoreRefusal('data' in reply && reply.data ? reply.data : reply);
  return reply.code === 200;
}

type Added = Promise<StoreReply<EcommerceCartItem>>;

async function addForMember(cartItem: object): Added {
  const add = () => asCustomer(() => addItemToCustomersCarts({ cartItem }));
  const answer = await add();
  if (!isCartMissing(answer)) return answer;
  await asCustomer(createCustomersCarts);
  return add();
}

async function addForGuest(cartItem: object): Added {
  const known = await guestCartId();
  const answer = known ? await addItemToGuestCart({ id: known, cartItem }) : undefined;
  if (answer && !isCartMissing(answer)) return answer;
  const id = await newGuestCart(known);
  return typeof id === 'string' ? addItemToGuestCart({ id, cartItem }) : id;
}

/** Products that are added at the same moment go into one cart. */
const newGuestCart = joined(async (lost: string | undefined): Promise<string | StoreRefusal> => {
  const stored = await guestCartId();
  if (stored && stored !== lost) return stored;
  const id = await createGuestCart({});
  if (typeof id !== 'string') return id;
  await keyValue.set(GUEST_CART, id);
  return id;
});

export async function setQuantity({ item_id, quote_id }: EcommerceCartItem, qty: number): Promise<void> {
  const change = { itemId: item_id, cartItem: { item_id, qty, quote_id } };
  const answer = await (isMember()
    ? asCustomer(() => editProductOnCustomerCart(change))
    : editProductOnGuestCart({ id: await guestCartId(), ...change }));
  await sayIfRefused(answer, (line) => line?.qty === qty, item_id);
}

export async function removeFromCart({ item_id: itemId }: EcommerceCartItem): Promise<void> {
  const answer = await (isMember()
    ? asCustomer(() => removeItemFromCustomerCart({ itemId }))
    : removeItemFromGuestCart({ id: await guestCartId(), itemId }));
  await sayIfRefused(answer, (line) => line === undefined, itemId);
}

/** Not where the store's answer was lost, and the cart shows the line as it was asked for. */
async function sayIfRefused(
  answer: unknown,
  isAsAsked: (line?: EcommerceCartItem) => boolean,
  itemId: number,
): Promise<void> {
  if (!isRefused(answer)) return;
  const isInDoubt = answer.code !== undefined && (await refreshCart());
  if (!isInDoubt || !isAsAsked(linesInCart().find(({ item_id }) => item_id === itemId)))
    showStoreRefusal(answer);
}

/** In the user's currency already. */
export async function readTotal(): Promise<number | undefined> {
  if (isMember()) return (await asCustomer(getCustomerCartTotal)).grand_total;
  return (await getGuestCartTotal({ cartId: await guestCartId() })).totals?.grand_total;
}

/** For the operations that answer with a bare value when they have worked. */
export function isRefused(answer: unknown): answer is StoreRefusal {
  const { code, message } = Object(answer) as StoreRefusal;
  return code !== undefined || message !== undefined;
}

/** A message with parameters is a pattern full of placeholders, written for developers. */
export const wordsOf = ({ message, parameters }: StoreRefusal) => (parameters ? undefined : message);

export function showStoreRefusal(refusal: StoreRefusal): void {
  if (refusal.message === UNAVAILABLE) {
    QVAlert.show({
      title: t('notAvailableProduct'),
      buttons: [{ label: t('forgetPasswordContinue'), action: (close) => close() }],
    });
  } else {
    QVAlert.show({ title: getErrorMsg({ ...refusal, message: wordsOf(refusal) }) });
  }
}
