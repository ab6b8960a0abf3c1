import type { ConsultationPatient } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';

/** Where a call over the phone network rings. Somebody of the family may have a number of their own. */
export function calledNumber({ phr_id, phr }: ConsultationPatient, member: Member | null | undefined) {
  const ofPatient = phr_id === member?.myPhr?.phr_id ? undefined : phr?.phone;
  return { isOfPatient: Boolean(ofPatient), phone: ofPatient || member?.phone };
}
