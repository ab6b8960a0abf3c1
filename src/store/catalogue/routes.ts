/*
 * Maps the shop's route names to functions that return their screens, so a screen is read when its
 * function is called, while satisfies checks the shape and keeps the exact names.
 */
import type { RouteScreens } from '#/core/routes';
import { QVMyCart } from '#/store/cart/QVMyCart';
import { QVECommerceFilter } from '#/store/search/QVECommerceFilter';
import { QVECommerceHome } from './QVECommerceHome';
import { QVMyWishList } from './QVMyWishList';
import { QVProductDetails } from './QVProductDetails';

export const shopRoutes = {
  QVECommerceHome: () => QVECommerceHome,
  QVECommerceFilter: () => QVECommerceFilter,
  QVProductDetails: () => QVProductDetails,
  QVMyWishList: () => QVMyWishList,
  QVMyCart: () => QVMyCart,
} satisfies RouteScreens;
