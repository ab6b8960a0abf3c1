import { useLayoutEffect } from 'react';

import type { Navigation } from '#/core/routes';
import { themeValue } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { useLatest } from '#/ui/hooks/useLatest';

/** The bar of a programme's screen, which is blue in both editions. */
export function useBlueBar(navigation: Navigation, title = '', onBack = () => navigation.goBack()): void {
  const back = useLatest(onBack);
  useLayoutEffect(
    () =>
      navigation.setOptions({
        title,
        headerStyle: { backgroundColor: themeValue('$blue6') },
        headerLeft: () => navigationBack(() => back.current()),
      }),
    [navigation, title, back],
  );
}
