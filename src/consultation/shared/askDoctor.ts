import { startConsultation } from '#/consultation/start/startConsultation';
import { Next } from './Next';

/** Begins a consultation by "Chat" or "GSM". `questionBody` was typed outside the flow, and fills the form. */
export function askDoctor(medium: string, questionBody?: string): Promise<void> {
  return startConsultation(Next, { medium, questionBody });
}
