import type { PhrId } from '#/core/records/health';
import { personIn } from '#/core/session/family';
import { useAppSelector } from '#/core/store/store';

/** One of the member's persons, as the phone has them now. */
export const usePerson = (phrId?: PhrId | null) =>
  useAppSelector(({ loggedUser }) => personIn(loggedUser, phrId));
