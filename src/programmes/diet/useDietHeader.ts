import { useLayoutEffect } from 'react';

import type { Navigation } from '#/core/routes';
import { themeValue } from '#/core/theme/styles';
import type { ColorVariable } from '#/core/theme/theme';

/** The programmes open these screens in their own colour, which each hands on to the next. */
export type HeaderParams = { headerBgColor?: ColorVariable };

export function useDietHeader(navigation: Navigation, title: string, color: ColorVariable = '$primaryColor') {
  useLayoutEffect(
    () => navigation.setOptions({ title, headerStyle: { backgroundColor: themeValue(color) } }),
    [navigation, title, color],
  );
}
