import type { Navigation, ScreenProps } from '#/core/routes';
import { showToast } from '#/ui/overlays/toast';

/** What a screen gets from the navigation, for one that stands on the controls' page. */
export function fakeScreen<Params>(params: Params): ScreenProps<Params> {
  const navigation = { setOptions() {}, goBack: () => showToast('goBack') };
  return {
    navigation: navigation as unknown as Navigation,
    route: { key: '', name: '', params },
  };
}
