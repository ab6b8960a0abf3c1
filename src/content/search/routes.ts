/*
 * Ties each search route name to a function that returns its screen, checked against
 * `RouteScreens`.
 */
import type { RouteScreens } from '#/core/routes';
import { QVSearch } from './QVSearch';
import { QVSearchDetails } from './QVSearchDetails';

export const searchRoutes = {
  QVSearch: () => QVSearch,
  QVSearchDetails: () => QVSearchDetails,
} satisfies RouteScreens;
