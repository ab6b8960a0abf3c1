import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { lastIds } from '#/platform/storage/lastIds';

/**
 * The consultations that were begun, or booked, on this phone. The member's others know of them too, and
 * must neither lead anybody into them nor end them unasked: whoever has begun one may be talking there.
 */
export const begunHere = lastIds('consultationsBegun');

/** Those that another phone is in too. */
const joinedHere = lastIds('consultationsJoined');

/** Its patient is on this phone from now on, whichever has asked for it. */
export function joinHere(id: number | string): void {
  if (!begunHere.has(id)) joinedHere.add(id);
  begunHere.add(id);
}

/** Its patient has left it to another phone, and is led back only by their own wish. */
export function leaveHere(id: number | string): void {
  begunHere.remove(id);
  joinedHere.add(id);
}

export const wasLeftHere = (id: unknown): boolean => joinedHere.has(id) && !begunHere.has(id);

/** Whether nobody else is likely to talk to its doctor. */
export const isOwnHere = (id: unknown): boolean => begunHere.has(id) && !joinedHere.has(id);

/** The consultation that would go on without its patient when this phone logs out. */
export function endsAtLogout(): number | undefined {
  const request = Constants.store?.getState().consultation ?? null;
  return isWithDoctors(request) && isOwnHere(request.id) ? request.id : undefined;
}
