import { addConsultation, linkPatient } from '../../../local/consultations/liveConsultation';
import { ownPhr } from '../../../local/world';
import type { ConsultationRequest } from '../../../src/core/records/consultations';
import type { Samples, Setting } from '../sample';

const SARAS_HUSBAND = 1011;
const SARAS_FATHER = 1014;
const question = 'أشعر بصداع ودوار منذ يومين، ويشتد عند الوقوف.';

function patientOf({ world, member }: Setting, phrId?: number) {
  const person = phrId ? world.persons.find((one) => one.phr_id === phrId) : ownPhr(world, member);
  if (!person) throw new Error(`The world has no person ${phrId ?? `of member ${member.member_id}`}.`);
  return person;
}

/** The server has no such consultation: the check after a sign-in would take it up, and open its step. */
function askedFor(setting: Setting, phrId?: number): ConsultationRequest {
  const { phr_id, name } = patientOf(setting, phrId);
  return { id: 1, medium: 'Chat', questionBody: question, patient: { phrId: phr_id, name } };
}

/** The member's only running consultation. No doctor hears of it. */
function waiting(setting: Setting, medium: string): ConsultationRequest {
  const { world, member } = setting;
  world.consultations = world.consultations.filter(
    ({ status }) => status === 'closed' || status === 'scheduled',
  );
  const consultation = addConsultation(world, member, { question, medium, status: 'waiting_free_doctor' });
  linkPatient(world, consultation, patientOf(setting));
  return { ...askedFor(setting), id: consultation.consultation_id, medium };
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
    { name: 'waiting', params: (setting) => waiting(setting, 'Chat') },
    { name: 'doctor', params: (setting) => ({ ...waiting(setting, 'GSM'), doctor }) },
  ],
} satisfies Samples;
