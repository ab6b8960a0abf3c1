import { useLayoutEffect } from 'react';

import type { PhrId } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { usePerson } from './usePerson';
import { personHeader } from './views/personHeader';

/** Says in the header whom the screen is about. */
export function usePersonTitle(navigation: Navigation, title: string, phrId?: PhrId): void {
  const name = usePerson(phrId)?.name;
  useLayoutEffect(() => navigation.setOptions(personHeader(title, name)), [navigation, title, name]);
}
