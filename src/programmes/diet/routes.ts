/*
 * Maps each route name of the diet programme to a function returning its screen, checked against
 * RouteScreens without widening the map's type.
 */
import type { RouteScreens } from '#/core/routes';
import { QVDiet } from './QVDiet';
import { QVDietDetails } from './QVDietDetails';
import { QVRecipes } from './QVRecipes';
import { QVRecipesDetails } from './QVRecipesDetails';

export const dietRoutes = {
  QVDiet: () => QVDiet,
  QVDietDetails: () => QVDietDetails,
  QVRecipes: () => QVRecipes,
  QVRecipesDetails: () => QVRecipesDetails,
} satisfies RouteScreens;
