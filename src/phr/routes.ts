import type { RouteScreens } from '#/core/routes';

export const phrRoutes: RouteScreens = {
  QVPHRHome: () => require('./records/QVPHRHome').QVPHRHome,
  QVPHRList: () => require('./records/QVPHRList').QVPHRList,
  QVPHRAddEdit: () => require('./records/QVPHRAddEdit').QVPHRAddEdit,
  QVPHRFamilyList: () => require('./family/QVPHRFamilyList').QVPHRFamilyList,
  QVAddEditPHRPerson: () => require('./family/QVAddEditPHRPerson').QVAddEditPHRPerson,
  QVPhrProfile: () => require('./profile/QVPhrProfile').QVPhrProfile,
  QVProfileVcNewPregnancy: () => require('./profile/QVProfileVcNewPregnancy').QVProfileVcNewPregnancy,
  QVPersonalInformation: () => require('./records/QVPersonalInformation').QVPersonalInformation,
  QVPhrPregnancyHistory: () => require('./records/QVPhrPregnancyHistory').QVPhrPregnancyHistory,
};
