/*
 * Maps the two popup route names to functions that hand back their screen components.
 */
import { QVThanksView } from '#/consultation/shared/QVThanksView';
import type { RouteScreens } from '#/core/routes';
import { QVRejectReasons } from './reasons/QVRejectReasons';

export const popupRoutes = {
  QVRejectReasons: () => QVRejectReasons,
  QVThanksView: () => QVThanksView,
} satisfies RouteScreens;
