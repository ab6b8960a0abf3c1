import { pending } from '#/core/pending';
import type { ConsultationRequest } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';

/**
 * Asks why the member would cancel a waiting consultation. The screen's `onConfirm` cancels it and settles with the
 * server's reply: at any code but 200 the consultation goes on.
 */
export function moveToRejectReason(
  _request: ConsultationRequest,
  _member: Member | null,
  _overrides?: object,
): void {
  pending('moveToRejectReason');
}
