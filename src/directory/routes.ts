import type { RouteScreens } from '#/core/routes';
import { QVDaleelCountry } from './cities/QVDaleelCountry';

export const directoryRoutes = { QVDaleelCountry: () => QVDaleelCountry } satisfies RouteScreens;
