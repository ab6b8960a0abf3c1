import { startConsultation } from '#/consultation/start/startConsultation';
import type { Member } from '#/core/records/member';
import { Next } from './Next';

/** Begins a consultation by "Chat" or "GSM". `questionBody` was typed outside the flow, and fills the form. */
export function askDoctor(
  medium: string,
  member: Member | null,
  page = '',
  questionBody?: string,
): Promise<void> {
  return startConsultation(Next, { medium, member, page, questionBody });
}
