import type { RouteScreens } from '#/core/routes';
import { QVConsultationDetails } from './details/QVConsultationDetails';
import { QVCompletePhrInfo } from './export/QVCompletePhrInfo';
import { QVConsultationInbox } from './inbox/QVConsultationInbox';

export const recordRoutes = {
  QVConsultationInbox: () => QVConsultationInbox,
  QVConsultationDetails: () => QVConsultationDetails,
  QVCompletePhrInfo: () => QVCompletePhrInfo,
} satisfies RouteScreens;
