import type { RouteScreens } from '#/core/routes';
import { QVAddNewTrack } from './QVAddNewTrack';
import { QVTracker } from './QVTracker';

export const trackerRoutes = {
  QVTracker: () => QVTracker,
  QVAddNewTrack: () => QVAddNewTrack,
} satisfies RouteScreens;
