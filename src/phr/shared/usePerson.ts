import type { PhrId } from '#/core/records/health';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';

/** One of the member's persons, as the phone has them now. */
export function usePerson(phrId?: PhrId) {
  return useAppSelector(({ loggedUser }) => loggedUser?.phrs?.find((one) => isSameId(one.phr_id, phrId)));
}
