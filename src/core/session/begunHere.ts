import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { lastIds } from '#/platform/storage/lastIds';

/**
 * The consultations that were begun, or booked, on this phone. The member's others know of them too, and
 * must neither lead anybody into them nor end them unasked: whoever has begun one may be talking there.
 */
export const begunHere = lastIds('consultationsBegun');

/** The consultation that would go on without its patient when this phone logs out. */
export function endsAtLogout(): number | undefined {
  const request = Constants.store?.getState().consultation ?? null;
  return isWithDoctors(request) && begunHere.has(request.id) ? request.id : undefined;
}
