/*
 * Sets a step's header through the navigation options, and renews it before the screen is painted
 * when the step, the count or the colour has changed.
 */
import { useLayoutEffect } from 'react';

import { QVStepper } from '#/account/shared/QVStepper';
import type { Navigation } from '#/core/routes';
import { themeValue } from '#/core/theme/styles';
import { navigationBack } from '#/ui/buttons/headerButtons';
import { useLatest } from '#/ui/hooks/useLatest';

type Header = { count: number; index: number; background: string; onBack: () => void };

/** A bar in the colour of the page, with the way back and the dots of the steps. */
export function useStepHeader(navigation: Navigation, { count, index, background, onBack }: Header): void {
  // The button looks up the latest onBack when it is pressed, so a new function on every render
  // doesn't set the header again.
  const back = useLatest(onBack);
  useLayoutEffect(
    () =>
      navigation.setOptions({
        headerStyle: { backgroundColor: background },
        headerLeft: () => navigationBack(() => back.current(), themeValue('$primaryColor2')),
        headerRight: () => <QVStepper count={count} index={index} style={{ marginHorizontal: 16 }} />,
      }),
    [navigation, count, index, background, back],
  );
}
