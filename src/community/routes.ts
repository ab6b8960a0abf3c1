/*
 * Gives each community route name a function that returns its screen; `satisfies` checks the map
 * while keeping its exact keys.
 */
import type { RouteScreens } from '#/core/routes';
import { QVPISCreatePost } from './compose/QVPISCreatePost';
import { QVPostDetails } from './details/QVPostDetails';
import { QVPISReportIssue } from './group/QVPISReportIssue';

export const communityRoutes = {
  QVPISCreatePost: () => QVPISCreatePost,
  QVPostDetails: () => QVPostDetails,
  QVPISReportIssue: () => QVPISReportIssue,
} satisfies RouteScreens;
