import type {
  Conference,
  Consultation,
  ConsultationRequest,
  ConsultationStatus,
  Doctor,
} from '#/core/records/consultations';
import { serverNow } from '#/core/session/serverClock';
import { localMoment } from '#/core/time/moments';

/** How far a consultation has come. "accepted": a doctor has taken it, and reads. */
export type Stage = 'asking' | 'waiting' | 'accepted' | 'begun' | 'booked' | 'over';

const stages: Record<ConsultationStatus, Stage> = {
  pre_question: 'asking',
  waiting_free_doctor: 'waiting',
  open: 'waiting',
  in_queue: 'accepted',
  in_progress: 'begun',
  scheduled: 'booked',
  closed: 'over',
};

/** By itself, one that the app doesn't know is no end: the consultation still waits. */
export const stageOf = (
  { status }: Pick<Partial<Consultation>, 'status'>,
  unknown: Stage = 'waiting',
): Stage => (status && stages[status]) ?? unknown;

/** With the doctors: past all that is asked before, and not over. */
export const isRunning = (record: Pick<Partial<Consultation>, 'status'>): boolean =>
  ['waiting', 'accepted', 'begun'].includes(stageOf(record));

export const isChat = (medium: string | undefined): boolean => medium?.toLowerCase() === 'chat';
export const isCall = (medium: string | undefined): boolean => medium?.toLowerCase() === 'gsm';

/** The provider of calls in the app. Any other call goes over the phone network. */
export const IN_APP_CALLS = 'opentok';

/** The record with the fields of its `info` at the top, over its own. */
export const withInfo = <Item extends Partial<Consultation>>(record: Item): Item => ({
  ...record,
  ...record.info,
});

// What the servers spell in two ways

export const idOf = (record: Partial<Consultation>): number | undefined =>
  record.consultation_id ?? record.consultationId;

type Id = number | string;
export type RoomParams = {
  consultation_id?: Id;
  offlineChat?: { consultation_id?: Id };
  id?: Id;
  consultationId?: Id;
};

/** The consultation of an open chat or call: the flow, a push and the list of chats each name it in their own way. */
export const consultationIdOf = (params: RoomParams): Id =>
  params.consultation_id || params.offlineChat?.consultation_id || params.id || params.consultationId || '';

export const isCallCompleted = (record: Partial<Consultation>): boolean =>
  Boolean(Number(record.call_completed ?? record.callCompleted));

/** When its doctor was there: a follow-up is booked days or weeks before. */
export const heldAt = ({ status, scheduled_to, date_added }: Partial<Consultation>) =>
  (status !== 'scheduled' && scheduled_to) || date_added;

/** Booked, and to be waited for. The servers go on naming one whose hour went by without a doctor. */
export const isToCome = (record: Partial<Consultation>): boolean =>
  stageOf(record) === 'booked' && !localMoment(record.scheduled_to).add(1, 'hour').isBefore(serverNow());

/** What became of a booked call that nobody held. Nothing for any other consultation. */
export function unheldFate(record: Partial<Consultation>) {
  if (stageOf(record) === 'booked') return isToCome(record) ? undefined : 'followUpUnattended';
  if (!record.scheduled_to || record.status !== 'closed' || isCallCompleted(record)) return undefined;
  const closeStatus = closeStatusOf(record.doctorConference);
  if (closeStatus === 'callDuration') return undefined;
  return closeStatus === 'memberUnreachable' ? 'followUpMissed' : 'followUpCancelledTitle';
}

/** A doctor took it, and gave it up before a word was said. Other popups ask about a call that was not answered. */
export function neverBegan(record: Partial<Consultation>): boolean {
  const { doctorConference: conference } = record;
  if (!conference || isCallCompleted(record) || Number(conference.duration)) return false;
  return !['callDuration', 'memberUnreachable'].includes(closeStatusOf(conference) ?? '');
}

export const closeStatusOf = (conference: Conference | null | undefined): string | undefined =>
  conference?.close_status ?? conference?.closeStatus;

export const specialtyOf = (doctor: Doctor | null | undefined): string | undefined =>
  (doctor?.specialty ?? doctor?.speciality)?.name;

/** What a request keeps of the doctor. */
function doctorOf(location: Doctor): Doctor {
  const { id, location_id, name, image, mobile, city, country } = location;
  return {
    id,
    location_id,
    name,
    image,
    mobile,
    speciality: location.speciality ?? location.specialty,
    city: { city_id: city?.city_id, name: city?.name },
    country: { country_id: country?.country_id, name: country?.name },
  };
}

/** The request that takes a running consultation up again. `record` has been through `withInfo`. */
export function convertResponseToConsultation(
  record: Partial<Consultation>,
  extra?: ConsultationRequest,
): ConsultationRequest {
  const { status, chat, location } = record;
  const patient = record.phr_id ? record.patient : undefined;
  const hasBegun = stageOf(record) === 'begun';

  return {
    id: idOf(record),
    status,
    medium: record.medium,
    questionBody: record.questionBody,
    attachmentList: record.attachments,
    dateAdded: record.accepted_date,
    languageId: record.language_id,
    parentConsultationId: record.parent_consultation_id,
    symptom: record.symptoms,
    serviceProvider: record.service_provider,
    pusherConnection: record.pusherConnection,

    reached: isRunning(record) ? 'sent' : 'checked',
    haveFollowUp: false,

    ...(patient && {
      linked: true,
      patient: {
        phrId: patient.phr_id ?? record.phr_id ?? undefined,
        memberId: patient.member_id,
        name: patient.name,
        age: patient.age,
        dateOfBirth: patient.date_of_birth,
        gender: patient.gender,
        image: patient.image,
        hasMoreConsultation: patient.hasMoreConsultation,
      },
    }),
    ...(location && { doctor: doctorOf(location) }),
    ...(chat &&
      hasBegun && {
        chat: {
          chatUserId: chat.chatUserId,
          groupId: chat.groupId,
          endChatTime: Date.now() + (Math.trunc(Number(chat.endChatTime)) || 0) * 1000,
        },
      }),
    voip: hasBegun ? record.voip : null,
    ...extra,
  };
}
