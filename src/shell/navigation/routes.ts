import type { RouteScreens } from '#/core/routes';
import { tinyStore } from '#/ui/tinyStore';

/** The screens that can be opened by now: at first those of the shell. */
export const routes = tinyStore<RouteScreens>({
  HomePage: () => require('#/shell/tabs/QVBottomBar').QVBottomBar,
  QVNotificationCenter: () => require('#/shell/notifications/QVNotificationCenter').QVNotificationCenter,
  // The menu until its feature exists.
  QVProfileVC: () => require('#/shell/tabs/QVMenu').QVMenu,
});

/** Adds the features' screens. A browser loads them as a file of their own, behind the first screen. */
export async function loadFeatureRoutes(): Promise<void> {
  const { featureRoutes } = await import('./featureRoutes');
  routes.set({ ...routes.get(), ...featureRoutes });
}
