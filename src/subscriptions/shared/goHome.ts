import { navigationReset } from '#/core/navigation';

/** Closes every screen, and shows the tab from which a doctor is called. */
export function goHome(): void {
  navigationReset('CallDoctorTab', { index: 0, routes: [{ name: 'QVFlowOverview' }] });
}
