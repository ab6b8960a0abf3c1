import type { RouteScreens } from '#/core/routes';
import { QVDoctorsList } from './appointments/QVDoctorsList';
import { QVDoctorsTimeSlots } from './appointments/QVDoctorsTimeSlots';
import { QVDashboard } from './dashboard/QVDashboard';
import { QVHealthPlanProgramQuestions } from './enrolment/QVHealthPlanProgramQuestions';
import { QVConnectWithDoctor } from './entry/QVConnectWithDoctor';
import { QVOnboarding } from './entry/QVOnboarding';
import { QVPrograms } from './entry/QVPrograms';
import { QVAnsweredUpdate } from './forms/QVAnsweredUpdate';
import { QVQuestionsAndAnswered } from './forms/QVQuestionsAndAnswered';
import { QVQuestionsAndAnsweredDetails } from './forms/QVQuestionsAndAnsweredDetails';

export const programmeRoutes = {
  QVPrograms: () => QVPrograms,
  QVConnectWithDoctor: () => QVConnectWithDoctor,
  QVOnboarding: () => QVOnboarding,
  QVHealthPlanProgramQuestions: () => QVHealthPlanProgramQuestions,
  QVDashboard: () => QVDashboard,
  QVQuestionsAndAnswered: () => QVQuestionsAndAnswered,
  QVQuestionsAndAnsweredDetails: () => QVQuestionsAndAnsweredDetails,
  QVAnsweredUpdate: () => QVAnsweredUpdate,
  QVDoctorsList: () => QVDoctorsList,
  QVDoctorsTimeSlots: () => QVDoctorsTimeSlots,
} satisfies RouteScreens;
