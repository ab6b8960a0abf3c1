import { QVConsultationPreQ } from '#/consultation/pre_questions/QVConsultationPreQ';
import { QVConsultationPreview } from '#/consultation/preview/QVConsultationPreview';
import { QVWaitingRoomVariantB } from '#/consultation/waiting_room/QVWaitingRoomVariantB';
import type { RouteScreens } from '#/core/routes';
import { QVConsultationAddPHR } from './QVConsultationAddPHR';
import { QVConsultationPHRList } from './QVConsultationPHRList';

/** From the choice of the patient to the waiting room. */
export const patientRoutes = {
  QVConsultationPHRList: () => QVConsultationPHRList,
  QVConsultationAddPHR: () => QVConsultationAddPHR,
  QVConsultationPreQ: () => QVConsultationPreQ,
  QVConsultationPreview: () => QVConsultationPreview,
  QVWaitingRoomVariantB: () => QVWaitingRoomVariantB,
} satisfies RouteScreens;
