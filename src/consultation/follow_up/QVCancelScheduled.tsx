import { pending } from '#/core/pending';
import type { Consultation } from '#/core/records/consultations';

type Actions = { cancelCallback?: () => void; onNewConsultation?: () => void };

/** `current` is the record as the server sends it, with its `scheduledWithLocation`. */
export function showCancelScheduled(_current: Consultation, _actions: Actions): void {
  pending('showCancelScheduled');
}
