import type { RouteScreens } from '#/core/routes';
import { QVAddEditPHRPerson } from './family/QVAddEditPHRPerson';
import { QVPHRFamilyList } from './family/QVPHRFamilyList';
import { QVPhrProfile } from './profile/QVPhrProfile';
import { QVProfileVcNewPregnancy } from './profile/QVProfileVcNewPregnancy';
import { QVPersonalInformation } from './records/QVPersonalInformation';
import { QVPHRAddEdit } from './records/QVPHRAddEdit';
import { QVPHRHome } from './records/QVPHRHome';
import { QVPHRList } from './records/QVPHRList';
import { QVPhrPregnancyHistory } from './records/QVPhrPregnancyHistory';

export const phrRoutes = {
  QVPHRHome: () => QVPHRHome,
  QVPHRList: () => QVPHRList,
  QVPHRAddEdit: () => QVPHRAddEdit,
  QVPHRFamilyList: () => QVPHRFamilyList,
  QVAddEditPHRPerson: () => QVAddEditPHRPerson,
  QVPhrProfile: () => QVPhrProfile,
  QVProfileVcNewPregnancy: () => QVProfileVcNewPregnancy,
  QVPersonalInformation: () => QVPersonalInformation,
  QVPhrPregnancyHistory: () => QVPhrPregnancyHistory,
} satisfies RouteScreens;
