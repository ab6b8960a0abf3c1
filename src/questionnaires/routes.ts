/*
 * Maps the questionnaire's two route names to functions that give their screens.
 */
import type { RouteScreens } from '#/core/routes';
import { QVHealthPlanQuestions } from './hosts/QVHealthPlanQuestions';
import { QVPHRQuestions } from './hosts/QVPHRQuestions';

export const questionnaireRoutes = {
  QVPHRQuestions: () => QVPHRQuestions,
  QVHealthPlanQuestions: () => QVHealthPlanQuestions,
} satisfies RouteScreens;
