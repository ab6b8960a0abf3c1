import type { PhrId } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { currentMember } from '#/core/session/currentMember';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';

const familyOf = (member?: Member | null) => [...(member?.phrs ?? []), ...(member?.unlisted ?? [])];

const personIn = (member: Member | null | undefined, phrId?: PhrId | null) =>
  familyOf(member).find((one) => isSameId(one.phr_id, phrId ?? undefined));

/** One of the member's persons, as the phone has them now. */
export const usePerson = (phrId?: PhrId | null) =>
  useAppSelector(({ loggedUser }) => personIn(loggedUser, phrId));

/** The same outside a screen. */
export const personOf = (phrId?: PhrId | null) => personIn(currentMember(), phrId);

/** All who share the account, also those whom the pregnancy edition doesn't list. */
export const wholeFamily = () => familyOf(currentMember());
