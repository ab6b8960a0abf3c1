import type { RouteScreens } from '#/core/routes';

export const phrRoutes: RouteScreens = {
  QVPHRHome: () => require('./QVPHRHome').QVPHRHome,
  QVPHRList: () => require('./QVPHRList').QVPHRList,
  QVPHRAddEdit: () => require('./QVPHRAddEdit').QVPHRAddEdit,
};
