import { trackEvent } from '#/core/analytics';
import type { ConsultationRequest } from '#/core/records/consultations';
import { currentMember } from '#/core/session/currentMember';

/** An event on the way to a doctor, with whose consultation it is. */
export function trackStep(
  name: string,
  request: ConsultationRequest | null | undefined,
  details: Record<string, unknown> = {},
): void {
  const member = currentMember();
  trackEvent(name, {
    'consultation-id': request?.id,
    'member-id': member?.member_id,
    country: member?.country_id,
    medium: request?.medium,
    ...details,
  });
}
