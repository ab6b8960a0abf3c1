/*
 * Defines what is stored for a patient programme, namely enrolments, appointments and filled
 * questionnaires, and how to look things up in it. The lookups take the stored lists as an
 * argument and change nothing. An appointment's time stays as text in the members' time and is
 * converted whenever it is compared with the present.
 */
import { now } from '../clock';
import { location } from '../data/locations';
import type { Row } from '../query';
import { refuse, text } from '../reply';
import type { Person } from '../types';

export const DIABETES = 60;

/** Appointments are kept in the members' time, which is this far ahead of the service's. */
const MEMBERS_AHEAD = 3 * 3_600_000;

type Enrolment = ReturnType<typeof newEnrolment>;

export type Refill = {
  tw_user_refill_id: number;
  phr_id: number;
  location_id: number;
  refill_date: string;
  status: 'pending' | 'confirmed' | 'cancelled';
};

/** A filled questionnaire: a row for each value given. */
export type Entry = {
  id: number;
  phr_id: number;
  date: string;
  rows: [questionId: number, answer: string][];
};

export type Programmes = { enrolments: Enrolment[]; refills: Refill[]; entries: Entry[] };

/**
 * Built once at load, so enrolments with the same case manager share one object.
 */
const caseManagers = {
  female: { ...location(2003), specialty: { name_ar: 'أخصائية تثقيف السكري', name_en: 'Diabetes educator' } },
  male: { ...location(2002), specialty: { name_ar: 'أخصائي الغدد والسكري', name_en: 'Endocrinologist' } },
};

/**
 * An id of 8801 gives the chat service 8901 and the group CDM_8801. A null gender gets the case
 * manager listed under `female`.
 */
export function newEnrolment(
  id: number,
  { member_id, phr_id, gender }: Pick<Person, 'member_id' | 'phr_id' | 'gender'>,
  date_added: string,
) {
  return {
    tw_user_patient_category_id: id,
    tw_patient_category_id: DIABETES,
    member_id,
    phr_id,
    chatService: {
      chat_service_id: id + 100,
      group_id: `CDM_${id}`,
      chat_user_id: String(member_id),
      member_id,
      date_added,
    },
    caseManager: caseManagers[gender ?? 'female'],
  };
}

/** When an appointment begins, on the service's clock. */
export const startOf = (refillDate: string): number => Date.parse(`${refillDate}Z`) - MEMBERS_AHEAD;

/**
 * Pending counts as well as confirmed, up to the moment it begins: 14:00 in the record is 11:00
 * UTC. An unreadable date gives NaN, which is not upcoming.
 */
export const isUpcoming = ({ status, refill_date }: Refill): boolean =>
  status !== 'cancelled' && startOf(refill_date) > now();

/**
 * Takes the first match in the list, not the earliest in time. Booking refuses a person who
 * already has an upcoming appointment, which keeps the two the same.
 */
export const nextRefillOf = ({ refills }: Programmes, phrId: number): Refill | undefined =>
  refills.find((one) => one.phr_id === phrId && isUpcoming(one));

export const enrolmentOf = ({ enrolments }: Programmes, phrId: number): Enrolment | undefined =>
  enrolments.find((one) => one.phr_id === phrId);

/** What a person's record says of the programmes. */
export function twUserOf(programmes: Programmes, phrId: number): Row | null {
  const enrolment = enrolmentOf(programmes, phrId);
  if (!enrolment) return null;
  return {
    tw_user_id: enrolment.tw_user_patient_category_id,
    twPatientCategories: [{ tw_patient_category_id: enrolment.tw_patient_category_id }],
    nextTwUserRefill: nextRefillOf(programmes, phrId) ?? null,
  };
}

/**
 * The id may arrive as text or as a number, so both sides are compared as text. Another member's
 * person gets the same 404 as one that does not exist.
 */
export const personOf = (persons: Person[], memberId: number, phrId: unknown): Person =>
  persons.find((one) => one.member_id === memberId && String(one.phr_id) === String(phrId)) ??
  refuse(404, text('هذا الشخص غير موجود في ملفك.', 'This person is not in your record.'));

export const refuseStranger = (): never =>
  refuse(403, text('هذا الشخص غير مشترك في البرنامج.', 'This person is not in the programme.'));
