import type { PhrId, PhrPerson } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { isChild } from '#/phr/shared/relations';

/** The member's children, in the order of the health record. A guest has none. */
export function useChildren(): PhrPerson[] {
  const persons = useAppSelector((state) => state.loggedUser?.phrs);
  return persons?.filter(isChild) ?? [];
}

/** A notice names its child by a text. */
export function childWithId(children: PhrPerson[], id?: PhrId): PhrPerson | undefined {
  return children.find(({ phr_id }) => String(phr_id) === String(id));
}

/** A new photo reaches the member's list, but not the copies of a child that screens and the phone hold. */
export function useImageLink(child: PhrPerson): string | undefined {
  return childWithId(useChildren(), child.phr_id)?.imageLink || child.imageLink;
}
