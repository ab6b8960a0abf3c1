import { pending } from '#/core/pending';
import type { ConsultationRequest } from '#/core/records/consultations';

/** Looks at the member's last consultation: reopens a running one, or asks what a closed one leaves to ask. */
export async function checkPopUp(_storedRequest?: ConsultationRequest | null): Promise<void> {
  pending('checkPopUp');
}
