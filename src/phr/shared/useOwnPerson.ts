import type { Member } from '#/core/records/member';
import { currentMember } from '#/core/session/currentMember';
import { useAppSelector } from '#/core/store/store';
import { isOwnPerson } from './relations';

/** The member's own person. Their record brings it, and so does the list of persons. */
export const useOwnPerson = () => useAppSelector(({ loggedUser }) => ownOf(loggedUser));

/** The same outside a screen. */
export const ownPerson = () => ownOf(currentMember());

const ownOf = (member?: Member | null) => member?.myPhr ?? member?.phrs?.find(isOwnPerson);
