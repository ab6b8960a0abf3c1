import { pending } from '#/core/pending';
import type { Member } from '#/core/records/member';

/** Begins a consultation by "Chat" or "GSM". `questionBody` was typed outside the flow, and fills the form. */
export async function askDoctor(
  _medium: string,
  _member: Member | null,
  _page = '',
  _questionBody?: string,
): Promise<void> {
  pending('askDoctor');
}
