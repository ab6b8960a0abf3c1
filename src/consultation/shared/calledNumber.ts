import type { ConsultationPatient } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { isSameId } from '#/core/utils/ids';

/** Where a call over the phone network rings. Somebody of the family may have a number of their own. */
export function calledNumber({ phr_id, phr }: ConsultationPatient, member: Member | null | undefined) {
  const isOwn = !phr_id || isSameId(phr_id, member?.myPhr?.phr_id);
  return { isOwn, phone: (!isOwn && phr?.phone) || member?.phone };
}
