import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';

/** What every follow-up button runs. */
export async function startFollowUp(
  _consultation: Consultation,
  _from: 'recommendation' | 'banner' | 'inbox' | 'list',
): Promise<void> {
  pending('startFollowUp');
}

/** Whether it is recent enough to be followed up. */
export function isWithinFollowUpDays({ date_added = '' }: Consultation): boolean {
  return Date.now() - Date.parse(date_added.replace(' ', 'T')) <= 30 * 86_400_000;
}
