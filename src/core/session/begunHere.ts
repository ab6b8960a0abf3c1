import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { lastIds } from '#/platform/storage/lastIds';

/**
 * The consultations that were begun, or booked, on this phone. Families share accounts: the member's other phones must
 * neither go on with a question that is being written here, nor end what runs here by a logout or a refused call.
 */
export const begunHere = lastIds('consultationsBegun');

/** The consultation that would go on without its patient when this phone logs out. */
export function endsAtLogout(): number | undefined {
  const request = Constants.store?.getState().consultation ?? null;
  return isWithDoctors(request) && begunHere.has(request.id) ? request.id : undefined;
}
