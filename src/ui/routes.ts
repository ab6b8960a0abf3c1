import type { RouteScreens } from '#/core/routes';

export const uiRoutes: RouteScreens = {
  QVCountriesList: () => require('./QVCountriesList').QVCountriesList,
  QVSelectCountry: () => require('./QVSelectCountry').QVSelectCountry,
  QVBlank: () => require('./QVBlank').QVBlank,
};
