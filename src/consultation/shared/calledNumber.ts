import type { Consultation, ConsultationPatient } from '#/core/records/consultations';
import type { Member } from '#/core/records/member';
import { isSameId } from '#/core/utils/ids';

type Called = Partial<Pick<Consultation, 'info' | 'phr_id' | 'phr'>>;

/** Where a call over the phone network rings: on the number of the patient's record, or else on the account's. */
export function calledNumber({ info, phr_id, phr }: Called, member: Member | null | undefined) {
  const patient: ConsultationPatient = info?.patient ?? { phr_id: phr_id ?? undefined, phr };
  const isOwn = !patient.phr_id || isSameId(patient.phr_id, member?.myPhr?.phr_id);
  // A consultation has the member's record as it was when they asked.
  const record = isOwn ? member?.myPhr : patient.phr;
  return { patient, isOwn, phone: record?.phone || member?.phone };
}
