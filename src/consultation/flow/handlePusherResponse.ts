import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';

/** Acts on a change of the running consultation. With `fetchFull` it first reads the whole record. */
export function handlePusherResponse(
  _status: Partial<Consultation>,
  _member: Member | null,
  _fetchFull?: boolean,
): void {
  pending('handlePusherResponse');
}
