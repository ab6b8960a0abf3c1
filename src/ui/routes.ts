import type { RouteScreens } from '#/core/routes';

export const uiRoutes: RouteScreens = {
  QVCountriesList: () => require('./countries/QVCountriesList').QVCountriesList,
  QVSelectCountry: () => require('./countries/QVSelectCountry').QVSelectCountry,
  QVAttachmentView: () => require('./attachments/QVAttachmentView').QVAttachmentView,
  QVBlank: () => require('./status/QVBlank').QVBlank,
  QVWebView: () => require('./html/QVWebView').QVWebView,
  QVThanksPage: () => require('./status/QVThanksPage').QVThanksPage,
};
