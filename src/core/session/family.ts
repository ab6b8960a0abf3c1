import type { PhrId } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { isSameId } from '#/core/utils/ids';
import { currentMember } from './currentMember';

const familyOf = (member?: Member | null) => [...(member?.phrs ?? []), ...(member?.unlisted ?? [])];

/** All who share the account, also those whom the pregnancy edition doesn't list. */
export const wholeFamily = () => familyOf(currentMember());

export const personIn = (member: Member | null | undefined, phrId?: PhrId | null) =>
  familyOf(member).find((one) => isSameId(one.phr_id, phrId ?? undefined));

/** One of the member's persons, as the phone has them now. A screen follows them with `usePerson`. */
export const personOf = (phrId?: PhrId | null) => personIn(currentMember(), phrId);

/** There are consultations of somebody whom the member has taken out of the family since. */
export const hasLeftFamily = (phrId?: PhrId | null): boolean =>
  Boolean(phrId) && wholeFamily().length > 0 && !personOf(phrId);
