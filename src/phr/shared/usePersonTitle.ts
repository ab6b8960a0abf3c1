import { useLayoutEffect } from 'react';

import type { PhrId } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { personHeader } from './personHeader';

/** Says in the header whom the screen is about. */
export function usePersonTitle(navigation: Navigation, title: string, phrId?: PhrId): void {
  const name = useAppSelector(
    ({ loggedUser }) => loggedUser?.phrs?.find((one) => isSameId(one.phr_id, phrId))?.name,
  );
  useLayoutEffect(() => navigation.setOptions(personHeader(title, name)), [navigation, title, name]);
}
