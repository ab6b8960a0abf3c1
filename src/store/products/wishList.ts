import { addItemToWishList, removeItemFromWishList } from '#/core/endpoints';
import type { EcommerceProduct } from '#/core/records/store';
import { Constants } from '#/core/settings/constants';
import { type RootState, useAppSelector } from '#/core/store/store';
import { updateWishList } from '#/store/shared/cartRefresh';
import { asCustomer } from '#/store/shared/storeToken';
import { isSameProduct } from './productRules';

const entriesOf = (state: RootState | undefined, product: EcommerceProduct) =>
  state?.ecommerceData.customerWishList?.items?.filter((one) => isSameProduct(one, product)) ?? [];

export function useIsWished(product: EcommerceProduct): boolean {
  return useAppSelector((state) => entriesOf(state, product).length > 0);
}

/** Whatever the store answers, the list that is read afterwards shows what came of it. */
export async function addWish({ id }: EcommerceProduct): Promise<void> {
  await asCustomer(() => addItemToWishList({ item: { product: id, qty: 1 } }));
  await updateWishList();
}

export async function toggleWish(product: EcommerceProduct): Promise<void> {
  const entries = entriesOf(Constants.store?.getState(), product);
  if (entries.length === 0) return addWish(product);
  await Promise.all(
    entries.map(({ wishlist_item_id: itemId }) => asCustomer(() => removeItemFromWishList({ itemId }))),
  );
  await updateWishList();
}
