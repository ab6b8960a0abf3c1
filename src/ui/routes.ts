import type { RouteScreens } from '#/core/routes';

export const uiRoutes: RouteScreens = {
  QVCountriesList: () => require('./QVCountriesList').QVCountriesList,
  QVSelectCountry: () => require('./QVSelectCountry').QVSelectCountry,
  QVAttachmentView: () => require('./QVAttachmentView').QVAttachmentView,
  QVBlank: () => require('./QVBlank').QVBlank,
  QVWebView: () => require('./QVWebView').QVWebView,
  QVThanksPage: () => require('./QVThanksPage').QVThanksPage,
};
