/*
 * Maps route names to functions that return screen components, so reading an entry renders
 * nothing; `satisfies` checks the map against `RouteScreens` and still leaves its exact keys in
 * the type.
 */
import type { RouteScreens } from '#/core/routes';
import { QVAttachmentView } from './attachments/QVAttachmentView';
import { QVCountriesList } from './countries/QVCountriesList';
import { QVSelectCountry } from './countries/QVSelectCountry';
import { QVWebView } from './html/QVWebView';
import { QVBlank } from './status/QVBlank';
import { QVThanksPage } from './status/QVThanksPage';

export const uiRoutes = {
  QVCountriesList: () => QVCountriesList,
  QVSelectCountry: () => QVSelectCountry,
  QVAttachmentView: () => QVAttachmentView,
  QVBlank: () => QVBlank,
  QVWebView: () => QVWebView,
  QVThanksPage: () => QVThanksPage,
} satisfies RouteScreens;
