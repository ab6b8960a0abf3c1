import type { Ending } from '../../local/consultations/doctor';
import {
  addConsultation,
  type LiveConsultation,
  linkPatient,
} from '../../local/consultations/liveConsultation';
import type { Member } from '../../local/types';
import { ownPhr, type World } from '../../local/world';

/** A consultation of the member's own that waits for a doctor who is held. The app finds it at the sign-in. */
export function waitingConsultation(world: World, member: Member, medium = 'Chat'): LiveConsultation {
  const person = ownPhr(world, member);
  if (!person) throw new Error(`Member ${member.member_id} has no health record.`);
  const consultation = addConsultation(world, member, { question: 'أشعر بصداع منذ يومين.', medium });
  linkPatient(world, consultation, person);
  world.doctor.hold();
  world.doctor.receive(consultation);
  return consultation;
}

export function endedConsultation(
  world: World,
  member: Member,
  medium: string,
  ending: Ending,
): LiveConsultation {
  const consultation = waitingConsultation(world, member, medium);
  world.doctor.start();
  world.doctor.close(ending);
  return consultation;
}
