import type { FreeRecord } from '#/core/records/values';
import { slice } from './slice';

type EcommerceData = {
  cartData: FreeRecord | null;
  numberOfItemsInCart: number | null;
  customerWishList: FreeRecord | null;
};

export const ecommerceData = slice(
  'ecommerceData',
  { cartData: null, numberOfItemsInCart: null, customerWishList: null } as EcommerceData,
  {
    updateCartItems: (state, cartData: FreeRecord | null) => ({ ...state, cartData }),
    updateCartItemsNumber: (state, numberOfItemsInCart: number | null) => ({ ...state, numberOfItemsInCart }),
    updateWishListItems: (state, customerWishList: FreeRecord | null) => ({ ...state, customerWishList }),
  },
);

export const { updateCartItems, updateCartItemsNumber, updateWishListItems } = ecommerceData.actions;
