import { pending } from '#/core/pending';
import type { ConsultationRequest } from '#/core/records/consultations';

/** Moves a consultation one step on and opens that step's screen. `page` names the caller in the log. */
export async function Next(
  _request: ConsultationRequest,
  _page: string,
  _restoreStack?: boolean,
  _onNoAction?: () => void,
  _onFailed?: () => void,
): Promise<void> {
  pending('Next');
}
