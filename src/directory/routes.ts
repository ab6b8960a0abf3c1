import type { RouteScreens } from '#/core/routes';
import { QVDaleelCountry } from './cities/QVDaleelCountry';
import { QVDaleelFilter } from './doctors/QVDaleelFilter';
import { QVDaleelSearchNew } from './doctors/QVDaleelSearchNew';
import { QVDaleelSpecialtyNew } from './doctors/QVDaleelSpecialtyNew';
import { QVNewDaleelIndex } from './home/QVNewDaleelIndex';
import { QVDaleelSearch } from './places/QVDaleelSearch';
import { QVDaleelDetails } from './profile/QVDaleelDetails';

export const directoryRoutes = {
  QVDaleelCountry: () => QVDaleelCountry,
  QVNewDaleelIndex: () => QVNewDaleelIndex,
  QVDaleelSearch: () => QVDaleelSearch,
  QVDaleelSearchNew: () => QVDaleelSearchNew,
  QVDaleelFilter: () => QVDaleelFilter,
  QVDaleelSpecialtyNew: () => QVDaleelSpecialtyNew,
  QVDaleelDetails: () => QVDaleelDetails,
} satisfies RouteScreens;
