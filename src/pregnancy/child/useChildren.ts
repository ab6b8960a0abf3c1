import type { PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { isChild } from '#/phr/shared/relations';
import { usePerson } from '#/phr/shared/usePerson';

/** The member's children, in the order of the health record. A guest has none. */
export function useChildren(): PhrPerson[] {
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  return persons?.filter(isChild) ?? [];
}

/** A new photo reaches the member's list, but not the copies of a child that screens and the phone hold. */
export function useImageLink(child: PhrPerson): string | undefined {
  return usePerson(child.phr_id)?.imageLink || child.imageLink;
}
