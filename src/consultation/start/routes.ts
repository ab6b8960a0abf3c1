/*
 * Maps route names to functions that return the screen, so a component is looked up when its route
 * is asked for, not while this module loads.
 */
import type { RouteScreens } from '#/core/routes';
import { QVConsultationForm } from './form/QVConsultationForm';
import { QVConsQuestionContainer } from './QVConsQuestionContainer';
import { QVConsultationOptions } from './QVConsultationOptions';

export const consultationStartRoutes = {
  QVConsultationOptions: () => QVConsultationOptions,
  QVConsultationForm: () => QVConsultationForm,
  QVConsQuestionContainer: () => QVConsQuestionContainer,
} satisfies RouteScreens;
