/*
 * Makes a consultation in two steps: it is first added without a patient, and linkPatient fills
 * the patient in later. The object put into the world's list is the one returned, and later steps
 * change it in place. Question, files and patient stand both at the top level and under `info`, so
 * a change to one has to reach the other.
 */
import { now } from '../clock';
import { momentText } from '../dates';
import { personRecord } from '../main/personRecord';
import type { Row } from '../query';
import { realtimeConfig } from '../realtime/server';
import type { Language } from '../reply';
import type { Member, Person } from '../types';
import { newId, type World } from '../world';

/** A consultation that was asked for while the service ran. */
export type LiveConsultation = Row & {
  consultation_id: number;
  member_id: number;
  status: string;
  medium: string;
  /**
   * The doctor's announcements are published to this channel.
   */
  pusherConnection: typeof realtimeConfig & { channel_name: string };
  info: Row;
  /** Of the app that asked: its channel's events come in it. */
  language: Language;
  /**
   * In milliseconds, set when the doctor starts. It stays undefined if the consultation closes
   * earlier, and its duration is then 0.
   */
  startedAt?: number;
};

type Asked = Row & { question: string; medium: string; language?: Language; attachments?: Row[] };

/** Adds a consultation that has no patient yet. */
export function addConsultation(world: World, member: Member, asked: Asked): LiveConsultation {
  // What remains in `fields` is spread last and wins over the defaults below, which is how a
  // follow-up gets "scheduled" instead of "pre_question". The question is taken out because it is
  // stored under other names.
  const { question, attachments = [], language = 'ar', ...fields } = asked;
  const id = newId(world);
  const created: LiveConsultation = {
    consultation_id: id,
    member_id: member.member_id,
    country_id: member.country_id,
    status: 'pre_question',
    language,
    date_added: momentText(now()),
    accepted_date: null,
    phr_id: null,
    location: null,
    service_provider: null,
    serviceQuestion: { question_body: question },
    attachments,
    pusherConnection: { channel_name: `private-consultation-${id}`, ...realtimeConfig },
    longWaitInfo: { isLongWait: false },
    call_completed: 0,
    callCompleted: 0,
    recommended: 0,
    seen_recommendation: 0,
    memberServiceRating: null,
    recommendationInfo: null,
    info: {
      questionBody: question,
      attachments,
      symptoms: [],
      predictedSubcategories: [{ sub_category_id: 39 }],
      predictedSpecialties: [{ specialty_id: 28 }],
      predictedIcd10s: [],
    },
    ...fields,
  };
  world.consultations.push(created);
  return created;
}

/**
 * Can be called once the consultation is in the list: hasMoreConsultation leaves out the
 * consultation itself by identity, so a patient's first one gives false.
 */
export function linkPatient(world: World, consultation: LiveConsultation, person: Person): void {
  const phr = personRecord(world, person);
  const patient = {
    phr_id: person.phr_id,
    member_id: person.member_id,
    name: person.name,
    age: phr.age,
    date_of_birth: person.date_of_birth,
    gender: person.gender,
    image: phr.imageLink,
    smoker: person.smoker,
    pregnant: Number(phr.phrPregnancy !== null || phr.having_pregnancy === 'yes'),
    phrDiseases: person.phrDiseases,
    hasMoreConsultation: world.consultations.some(
      (one) => one !== consultation && one.phr_id === person.phr_id,
    ),
    phr,
  };
  // Both places get the same phr and patient objects, not separate copies.
  Object.assign(consultation, { phr_id: person.phr_id, phr, patient });
  Object.assign(consultation.info, { phr, patient });
}
