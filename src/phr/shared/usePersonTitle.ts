import { useLayoutEffect } from 'react';

import { getPhrData } from '#/core/endpoints/health';
import type { PhrId, PhrPerson } from '#/core/records/health';
import type { Navigation } from '#/core/routes';
import { isPregnancyApp } from '#/core/settings/edition';
import { useReply } from '#/ui/hooks/useReply';
import { personHeader } from './personHeader';
import { usePerson } from './usePerson';

/** Says in the header whom the screen is about. */
export function usePersonTitle(navigation: Navigation, title: string, phrId?: PhrId): void {
  const listed = usePerson(phrId);
  // The pregnancy edition lists the children alone, and a grandfather may be in a programme all the same.
  const unlistedId = isPregnancyApp() && !listed ? phrId : undefined;
  const { data: unlisted } = useReply<Partial<PhrPerson>>(
    async () => (unlistedId ? getPhrData({ id: unlistedId }) : { code: 200, data: {} }),
    unlistedId,
  );
  const name = listed?.name ?? unlisted?.name;
  useLayoutEffect(() => navigation.setOptions(personHeader(title, name)), [navigation, title, name]);
}
