/*
 * Maps the route names of the child's pages and tools to their screens, each behind a function
 * that returns the component. `satisfies` checks the map against RouteScreens while the type of
 * `childRoutes` keeps its exact keys.
 */
import type { RouteScreens } from '#/core/routes';
import { QVFAQLactationGuide } from '../lactation/QVFAQLactationGuide';
import { QVLactationGuide } from '../lactation/QVLactationGuide';
import { QVLactationGuideArticle } from '../lactation/QVLactationGuideArticle';
import { QVDevelopmentalMilestones } from '../milestones/QVDevelopmentalMilestones';
import { QVPregnancyTools } from '../tools/QVPregnancyTools';
import { QVVaccinationBook } from '../vaccinations/QVVaccinationBook';
import { QVChooseChild } from './QVChooseChild';
import { QVPregnancyPersona } from './QVPregnancyPersona';

/**
 * The keys are the strings that navigation calls use, so renaming one means changing its callers
 * too.
 */
export const childRoutes = {
  QVChooseChild: () => QVChooseChild,
  QVPregnancyPersona: () => QVPregnancyPersona,
  QVPregnancyTools: () => QVPregnancyTools,
  QVDevelopmentalMilestones: () => QVDevelopmentalMilestones,
  QVVaccinationBook: () => QVVaccinationBook,
  QVLactationGuide: () => QVLactationGuide,
  QVLactationGuideArticle: () => QVLactationGuideArticle,
  QVFAQLactationGuide: () => QVFAQLactationGuide,
} satisfies RouteScreens;
