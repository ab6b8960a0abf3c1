import type { ConsultationStatus } from '#/consultation/shared/types';
import { pending } from '#/core/pending';
import type { Member } from '#/core/records/member';

/** Acts on a change of the running consultation. With `fetchFull` it first reads the whole record. */
export function handlePusherResponse(
  _status: ConsultationStatus,
  _member: Member | null,
  _fetchFull?: boolean,
): void {
  pending('handlePusherResponse');
}
