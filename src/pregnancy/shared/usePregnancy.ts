import { useMemo } from 'react';

import type { Pregnancy } from '#/core/records/pregnancy';
import { useAppSelector } from '#/core/store/store';
import { useOwnPerson } from '#/phr/shared/useOwnPerson';
import { useToday } from '#/ui/hooks/useToday';
import { hasJustGivenBirth, hasNewborn, isPregnant, leftNoChild } from './isPregnant';
import { asOf } from './weeks';

/** The app's pregnancy as it stands today, however old the record is. */
export function usePregnancy(): Pregnancy | null {
  const held = useAppSelector((state) => state.pregnancy);
  const day = useToday();
  return useMemo(() => held && asOf(day, held), [held, day]);
}

/** Whether the member has one that nobody has ended: she may have said so, and not since when, or be long past its end. */
export function useHasPregnancy(): boolean {
  const isExpecting = useIsExpecting();
  return usePregnancy() !== null || isExpecting;
}

/**
 * What the pregnancy edition speaks of: weeks and babies, but to nobody whose last pregnancy was lost, until another one
 * runs. Nor to a member of whom this is not known yet, or who has a newborn, or has none any more.
 */
export const useTellsOfWeeks = (): boolean =>
  useAppSelector(({ loggedUser, pregnancy, lastPregnancy }) => {
    if (pregnancy) return true;
    if (!lastPregnancy) return loggedUser?.gender !== 'female';
    return !leftNoChild(lastPregnancy, loggedUser?.phrs) && !hasNewborn();
  });

export function useIsExpecting(): boolean {
  const own = useOwnPerson();
  const phrPregnancy = usePregnancy() ?? own?.phrPregnancy;
  return isPregnant({ ...own, phrPregnancy }) === true;
}

/** Whether she expects a child or has just had one. Then a weight has no class, and nobody should lose any. */
export function useIsMother(): boolean {
  const hasGivenBirth = hasJustGivenBirth(useOwnPerson());
  return useIsExpecting() || hasGivenBirth;
}
