import type { RouteScreens } from '#/core/routes';
import { QVBookingList } from './appointments/QVBookingList';
import { QVBookingConfirm } from './booking/QVBookingConfirm';
import { QVBookingSlotsNew } from './booking/QVBookingSlotsNew';
import { QVDaleelCountry } from './cities/QVDaleelCountry';
import { QVDaleelFilter } from './doctors/QVDaleelFilter';
import { QVDaleelSearchNew } from './doctors/QVDaleelSearchNew';
import { QVDaleelSpecialtyNew } from './doctors/QVDaleelSpecialtyNew';
import { QVNewDaleelIndex } from './home/QVNewDaleelIndex';
import { QVDaleelSearch } from './places/QVDaleelSearch';
import { QVDaleelDetails } from './profile/QVDaleelDetails';
import { QVClinicVisits } from './visits/QVClinicVisits';
import { QVVisitDetails } from './visits/QVVisitDetails';

export const directoryRoutes = {
  QVDaleelCountry: () => QVDaleelCountry,
  QVNewDaleelIndex: () => QVNewDaleelIndex,
  QVDaleelSearch: () => QVDaleelSearch,
  QVDaleelSearchNew: () => QVDaleelSearchNew,
  QVDaleelFilter: () => QVDaleelFilter,
  QVDaleelSpecialtyNew: () => QVDaleelSpecialtyNew,
  QVDaleelDetails: () => QVDaleelDetails,
  QVBookingSlotsNew: () => QVBookingSlotsNew,
  QVBookingConfirm: () => QVBookingConfirm,
  QVBookingList: () => QVBookingList,
  QVClinicVisits: () => QVClinicVisits,
  QVVisitDetails: () => QVVisitDetails,
} satisfies RouteScreens;
