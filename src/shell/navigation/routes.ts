import type { RouteScreens } from '#/core/routes';
import { laterParts } from '#/home/screen/laterParts';
import { QVBottomBar } from '#/shell/tabs/QVBottomBar';
import { tinyStore } from '#/ui/hooks/tinyStore';
import { laterViews } from './laterViews';

const shellRoutes = { HomePage: () => QVBottomBar } satisfies RouteScreens;

type ShellRoutes = typeof shellRoutes;
declare module '#/core/routes' {
  interface Screens extends ShellRoutes {}
}

/** The screens that can be opened by now: at first those of the shell. */
export const routes = tinyStore<RouteScreens>(shellRoutes);

export const hasFeatureRoutes = tinyStore(false);

/** Adds the features' screens. A browser loads them as a file of their own, behind the first screen. */
export async function loadFeatureRoutes(): Promise<void> {
  const { featureRoutes, homeParts, shellViews } = await import('./featureRoutes');
  routes.set({ ...routes.get(), ...featureRoutes });
  laterViews.set(shellViews);
  hasFeatureRoutes.set(true);
  laterParts.set(homeParts);
}
