import { useAppSelector } from '#/core/store/store';
import { isOwnPerson } from './relations';

/** The member's own person. Their record brings it, and so does the list of persons. */
export function useOwnPerson() {
  return useAppSelector(({ loggedUser }) => loggedUser?.myPhr ?? loggedUser?.phrs?.find(isOwnPerson));
}
