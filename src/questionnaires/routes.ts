import type { RouteScreens } from '#/core/routes';
import { QVPHRQuestions } from './hosts/QVPHRQuestions';

export const questionnaireRoutes = {
  QVPHRQuestions: () => QVPHRQuestions,
} satisfies RouteScreens;
