import { useMemo } from 'react';

import type { Pregnancy } from '#/core/records/pregnancy';
import { useAppSelector } from '#/core/store/store';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { useToday } from '#/ui/hooks/useToday';
import { isPregnant } from './isPregnant';
import { asOf } from './weeks';

/** The app's pregnancy as it stands today, however old the record is. */
export function usePregnancy(): Pregnancy | null {
  const held = useAppSelector((state) => state.pregnancy);
  const day = useToday();
  return useMemo(() => held && asOf(day, held), [held, day]);
}

/**
 * What the pregnancy edition speaks of: weeks and babies, but to nobody whose last pregnancy was lost, until another one
 * runs.
 */
export const useTellsOfWeeks = (): boolean =>
  useAppSelector(({ pregnancy, lastLoss }) => pregnancy !== null || lastLoss !== true);

/** Then a weight has no class, and nobody should lose any. */
export function useIsExpecting(): boolean {
  const person = useOwnPerson();
  const phrPregnancy = usePregnancy() ?? person?.phrPregnancy;
  return isPregnant({ ...person, phrPregnancy }) === true;
}
