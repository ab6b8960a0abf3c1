import type { RouteScreens } from '#/core/routes';

export const phrRoutes: RouteScreens = {
  QVPHRHome: () => require('./QVPHRHome').QVPHRHome,
  QVPHRList: () => require('./QVPHRList').QVPHRList,
  QVPHRAddEdit: () => require('./QVPHRAddEdit').QVPHRAddEdit,
  QVPHRFamilyList: () => require('./QVPHRFamilyList').QVPHRFamilyList,
  QVAddEditPHRPerson: () => require('./QVAddEditPHRPerson').QVAddEditPHRPerson,
  QVPhrProfile: () => require('./QVPhrProfile').QVPhrProfile,
  QVProfileVcNewPregnancy: () => require('./QVProfileVcNewPregnancy').QVProfileVcNewPregnancy,
  QVPersonalInformation: () => require('./QVPersonalInformation').QVPersonalInformation,
  QVPhrPregnancyHistory: () => require('./QVPhrPregnancyHistory').QVPhrPregnancyHistory,
};
