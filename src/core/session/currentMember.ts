import type { Member } from '#/core/records/member';
import { Constants } from '#/core/settings/constants';

/** Who is signed in at this moment, for code outside the screens. */
export const currentMember = (): Member | null => Constants.store?.getState().loggedUser ?? null;
