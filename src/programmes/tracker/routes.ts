import type { RouteScreens } from '#/core/routes';
import { QVAddNewTrack } from './entry/QVAddNewTrack';
import { QVFilter } from './filter/QVFilter';
import { QVFilterResult } from './filter/QVFilterResult';
import { QVTracker } from './QVTracker';

export const trackerRoutes = {
  QVTracker: () => QVTracker,
  QVFilter: () => QVFilter,
  QVFilterResult: () => QVFilterResult,
  QVAddNewTrack: () => QVAddNewTrack,
} satisfies RouteScreens;
