import type { ConsultationRequest } from '#/core/records/consultations';
import type { PhrPerson } from '#/core/records/health';
import { dayOf, today } from '#/core/time/days';

/**
 * The request with this person as its patient. A member may come back and choose again: what was linked, answered
 * or confirmed for somebody else then no longer counts.
 */
export function withPatient(request: ConsultationRequest, person: PhrPerson): ConsultationRequest {
  const { linked, newPhr, ...forAnybody } = request;
  const isSame = request.patient?.phrId === person.phr_id;
  const { age, date_of_birth, gender, imageLink, member_id, name, phr_id } = person;
  return {
    ...(isSame ? request : forAnybody),
    // The preview shows again in any case.
    reached: isSame && request.reached !== 'checked' ? 'answered' : 'checked',
    patient: { age, date_of_birth, gender, image: imageLink, memberId: member_id, name, phrId: phr_id },
  };
}

/** The same for somebody who has just been added, and whose age the server has not told yet. */
export function withNewPatient(request: ConsultationRequest, person: PhrPerson): ConsultationRequest {
  const age = today().diff(dayOf(person.date_of_birth), 'year');
  return { ...withPatient(request, { ...person, age }), newPhr: true };
}
