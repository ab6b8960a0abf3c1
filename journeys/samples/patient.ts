import { addConsultation, linkPatient } from '../../local/consultations/liveConsultation';
import { ownPhr } from '../../local/world';
import type { ConsultationRequest } from '../../src/core/records/consultations';
import type { Samples, Setting } from './sample';

const SARAS_HUSBAND = 1011;
const SARAS_FATHER = 1014;
const question = 'أشعر بصداع ودوار منذ يومين، ويشتد عند الوقوف.';

/** A consultation that exists on the server and that no doctor hears of, with its request. */
export function askedFor({ world, member }: Setting, phrId?: number, medium = 'Chat'): ConsultationRequest {
  const person = phrId ? world.persons.find((one) => one.phr_id === phrId) : ownPhr(world, member);
  if (!person) throw new Error(`The world has no person ${phrId ?? `of member ${member.member_id}`}.`);
  world.consultations = world.consultations.filter((one) => one.status !== 'pre_question');
  const consultation = addConsultation(world, member, { question, medium });
  linkPatient(world, consultation, person);
  return {
    id: consultation.consultation_id,
    medium,
    questionBody: question,
    pusherConnection: consultation.pusherConnection,
    checkOnGoingConsultation: true,
    checkFollowUp: true,
    linked: true,
    patient: { phrId: person.phr_id, name: person.name },
  };
}

const doctor = { name: 'د. رنا شاهين', image: '/cdn/faces/woman-doctor-1.svg' };

export const patientSamples = {
  QVConsultationPHRList: { params: askedFor },
  QVConsultationAddPHR: {},
  QVConsultationPreQ: [
    { name: 'own', params: askedFor },
    { name: 'husband', as: 'sara', edition: 'main', params: (setting) => askedFor(setting, SARAS_HUSBAND) },
  ],
  QVConsultationPreview: [
    { name: 'own', params: askedFor },
    { name: 'father', as: 'sara', edition: 'main', params: (setting) => askedFor(setting, SARAS_FATHER) },
  ],
  QVWaitingRoomVariantB: [
    { name: 'waiting', params: askedFor },
    { name: 'doctor', params: (setting) => ({ ...askedFor(setting, undefined, 'GSM'), doctor }) },
  ],
} satisfies Samples;
