import type { DoctorOnDuty } from '../consultations/doctor';
import type { Row } from '../query';
import { scriptDoctor } from './doctorScript';
import { type Chats, createChats } from './rooms';
import { addSampleChats } from './samples';

/** The sample conversations are in place before the doctor listens, or he would answer them. */
export function startChats(doctor: DoctorOnDuty, consultations: Row[]): Chats {
  const chats = createChats();
  addSampleChats(chats, consultations);
  scriptDoctor(doctor, chats);
  return chats;
}
