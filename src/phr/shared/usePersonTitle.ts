import { useLayoutEffect } from 'react';

import type { PhrId } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { personHeader } from './personHeader';
import { personName } from './shortName';
import { usePerson } from './usePerson';

/** Says in the header whom the screen is about. */
export function usePersonTitle(navigation: Navigation, title: string, phrId?: PhrId): void {
  const name = personName(usePerson(phrId));
  useLayoutEffect(() => navigation.setOptions(personHeader(title, name)), [navigation, title, name]);
}
