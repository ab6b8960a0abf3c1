import { QVBookFollowUp } from './booking/QVBookFollowUp';
import { QVConsultAnotherDoctor } from './booking/QVConsultAnotherDoctor';
import { QVFollowUpList } from './QVFollowUpList';

export const followUpRoutes = {
  QVFollowUpList: () => QVFollowUpList,
  QVBookFollowUp: () => QVBookFollowUp,
  QVConsultAnotherDoctor: () => QVConsultAnotherDoctor,
};
