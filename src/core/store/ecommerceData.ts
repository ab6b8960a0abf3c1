import type { EcommerceCart, EcommerceWishList } from '#/core/records/store';
import { slice } from './slice';

type EcommerceData = {
  cartData: EcommerceCart | null;
  numberOfItemsInCart: number | null;
  customerWishList: EcommerceWishList | null;
};

export const ecommerceData = slice(
  'ecommerceData',
  { cartData: null, numberOfItemsInCart: null, customerWishList: null } as EcommerceData,
  {
    updateCartItems: (state, cartData: EcommerceCart | null) => ({ ...state, cartData }),
    updateCartItemsNumber: (state, numberOfItemsInCart: number | null) => ({ ...state, numberOfItemsInCart }),
    updateWishListItems: (state, customerWishList: EcommerceWishList | null) => ({
      ...state,
      customerWishList,
    }),
  },
);

export const { updateCartItems, updateCartItemsNumber, updateWishListItems } = ecommerceData.actions;
