import type { PickedFile } from '#/platform/network/http';
import type { Attachment } from './attachments';
import type { PhrPerson } from './health';
import type { Moment } from './moments';
import type { ConsultationFdaDrug } from './orders';
import type { Flag } from './values';

type Id = number | string;

export type Medium = 'Chat' | 'GSM';

export type ConsultationStatus =
  'pre_question' | 'waiting_free_doctor' | 'open' | 'in_queue' | 'in_progress' | 'scheduled' | 'closed';

/** A private realtime channel, and the application that it belongs to. */
export type PusherConnection = { channel_name: string; auth_key: string; cluster: string; use_tls?: boolean };

/** A doctor's entry in the directory. */
export type Doctor = {
  id?: number;
  location_id?: number;
  name?: string;
  name_ar?: string;
  name_en?: string;
  /** With the title. */
  nameWithPrefix?: string;
  gender?: string;
  image?: string | null;
  imageLink?: string | null;
  avatar?: string | null;
  mobile?: string;
  /** The servers spell it both ways. */
  specialty?: { name?: string } | null;
  speciality?: { name?: string } | null;
  city?: { city_id?: number; name?: string } | null;
  country?: { country_id?: number; name?: string } | null;
  country_id?: number;
  /** An amount in the currency of the doctor's country, which may follow it after a blank. */
  inclinic_service_fee?: number | string | null;
  /** Missing when there is no hour to book. */
  nextShift?: { date: string } | null;
  consultation_enabled?: Flag;
  is_offline_chat_enabled?: Flag;
};

/** An hour of a doctor's day, by its start in UTC. */
export type Shift = { from: number | string; booked?: Flag };

/** The person whom a consultation is about, as it recorded them. */
export type ConsultationPatient = {
  phr_id?: number;
  member_id?: number;
  name?: string;
  age?: number | string;
  date_of_birth?: string;
  gender?: string;
  image?: string | null;
  smoker?: string | null;
  pregnant?: Flag;
  phrDiseases?: { term_id?: number }[];
  hasMoreConsultation?: Flag;
  phr?: PhrPerson;
};

/** The server sends `endChatTime` as the seconds left. In a request it is a moment, in milliseconds. */
type ChatRoom = { chatUserId?: string; groupId?: string; endChatTime?: number };

/** A message of a past chat. The service's own notes have no member. */
export type ChatLogRow = { message?: string; sent_time?: Moment; member_id?: Id | null };

/** What it takes to join a call in the app. */
export type VoipSession = { apiKey?: string; callId?: string; token?: string };

export type SymptomAnswer = { symptom_id: Id; question_id: Id; answer_id: Id };

/** Answers by symptom, then by question. */
export type SymptomAnswers = Record<string, Record<string, Id | Id[]>>;

/** One side of a call. */
export type Conference = { status?: string; close_status?: string; closeStatus?: string; duration?: number };

export type Named = { name_ar?: string; name_en?: string };
export type Coded = { id: number; icd_10_code?: string; name_en?: string };

/** A list that the doctor chose from, the doctor's own words, or both. */
type Section<Tag> = { tags?: Tag[]; answer?: { body?: string } | null };

export type PrescribedDrug = {
  fdaDrug?: { generic_name?: string; trade_name?: string };
  dosage?: string | number;
  unit_of_dose?: string;
  frequency?: string | null;
  relation_with_food?: string;
  /** In days. */
  duration?: number;
  route_of_administration?: string;
  special_instructions?: string;
};

export type RecommendationInfo = {
  doctor_notes?: Section<never>;
  /** The first is the main referral. */
  doctorReferral?: { data?: (Named & { specialty_id: number })[] };
  symptoms?: Section<Coded>;
  allergies?: Section<Named & { id: number }>;
  diagnosis?: Section<Coded>;
  fda_drugs?: Section<PrescribedDrug>;
  /** The doctor's note on `fda_drugs`. */
  fda_drug?: Section<never>;
  lab_codes?: Section<Named>;
  diagnostic_image?: Section<{ name?: string }>;
  /** Present when the doctor asks for a follow-up. */
  reminder?: { number_of_days?: number } | null;
  followUp?: { data?: { follow_up_option_id: number }[] };
};

export type ConsultationInfo = {
  questionBody?: string;
  patient?: ConsultationPatient;
  phr?: PhrPerson & { pregnant?: Flag };
  location?: Doctor | null;
  chat?: ChatRoom | null;
  voip?: VoipSession | null;
  attachments?: Attachment[];
  symptoms?: SymptomAnswer[];
  predictedSubcategories?: { sub_category_id: number }[];
  predictedSpecialties?: { specialty_id: number }[];
  predictedIcd10s?: { icd_10_id: number }[];
};

/**
 * The server's record of a consultation. Which parts it has depends on what a request expands, and those of `info`
 * stand at the top only after `withInfo`. Times are "YYYY-MM-DD HH:mm:ss" in UTC.
 */
export type Consultation = ConsultationInfo & {
  consultation_id: number;
  /** The id as the realtime channel names it. */
  consultationId?: number;
  status?: ConsultationStatus;
  /** "Chat", "GSM" or another, in any letter case. */
  medium?: string;
  /** "sendbird", "rocket" or "opentok". A call with any other goes over the phone network. */
  service_provider?: string | null;
  pusherConnection?: PusherConnection;
  info?: ConsultationInfo;
  phr_id?: number | null;
  country_id?: number;
  language_id?: number;
  parent_consultation_id?: number | null;
  qvo_consultation_category_id?: number;
  /** Only when it is asked for. */
  consultationFdaDrugs?: ConsultationFdaDrug[];
  serviceQuestion?: { question_body?: string };

  date_added?: Moment;
  accepted_date?: Moment | null;
  scheduled_to?: Moment | null;
  scheduledWithLocation?: Doctor | null;

  doctorConference?: Conference | null;
  memberConference?: Conference | null;
  /** Whether it took place in full. The servers spell it both ways. */
  call_completed?: Flag;
  callCompleted?: Flag;
  statusMessage?: string;
  memberServiceRating?: { rating_score?: number } | null;
  /** Why it did not come to its end. */
  memberServiceReason?: { reason_id?: Id }[] | null;
  serviceReason?: { reason_id?: Id }[] | null;

  recommended?: Flag;
  recommended_at?: Moment | null;
  seen_recommendation?: Flag;
  recommendationInfo?: RecommendationInfo | null;
  /** Null is not the same as absent: then no banner follows the consultation. */
  doctorRating?: unknown;
  /** The files that were sent with the question. */
  attachment?: Attachment[];
  allowExport?: Flag;
  offlineChatService?: { id: number; is_active?: Flag } | null;
};

/** A call that was booked, and why the member no longer wants it. */
export type BookedCall = { consultation_id: number; reasons?: { action: string; reason_ids: number[] } };

/**
 * How far a question has come: past the look at what else runs, the patient's open questions, the preview of their
 * history, and on to the doctors.
 */
type Reached = 'checked' | 'answered' | 'confirmed' | 'sent';

/**
 * The consultation that is being asked for. Every step of the flow copies it and adds what it learned; the slice
 * `consultation` holds the last one, across restarts.
 */
export type ConsultationRequest = {
  // What the member asked for
  medium?: string;
  questionBody?: string;
  /** Typed outside the flow, to fill the form with. */
  preQuestionBody?: string;
  /** 1 for a doctor who speaks Arabic, 2 for English. */
  languageId?: number;
  /** Ids of uploaded files, or their records in a request that was made from the server's consultation. */
  attachmentList?: (number | Attachment)[];
  /** What the form shows of those ids. */
  attachments?: Attachment[];
  /** A guest's files, uploaded once the member is known. */
  pendingUpload?: (PickedFile & { active?: string })[];
  symptom?: SymptomAnswers | SymptomAnswer[];
  parentConsultationId?: number | null;
  followUp?: boolean;

  // Which road it takes
  /** Create it at once and go to the waiting room. */
  recall?: boolean;
  /** Given up as soon as this request is with the doctors. */
  replaces?: BookedCall;

  // How far it has come
  reached?: Reached;
  onGoingConsultation?: ConsultationRequest;
  /** Whether the member may follow an earlier one up. Absent until that was looked at. */
  haveFollowUp?: boolean;
  /** How a one-time code was sent, while one is running. */
  verifyMethod?: 'sms' | 'whatsapp' | 'call' | null;
  updatedPhone?: string;
  id?: number;
  pusherConnection?: PusherConnection;
  patient?: RequestPatient;
  newPhr?: boolean;
  linked?: boolean;
  /** The route of the step that it has reached. */
  screen?: string;
  failed?: string;

  // Once it waits or runs
  status?: ConsultationStatus;
  consultationCategoryId?: ConsultationInfo['predictedSubcategories'];
  doctor?: Doctor;
  serviceProvider?: string | null;
  /** When the doctor accepted it. */
  dateAdded?: Moment | null;
  chat?: ChatRoom;
  voip?: VoipSession | null;
};

/** What the server takes a question to be about, and would ask back. */
export type PredictedCategory = { category_id?: number; predefined_questions?: { question: string }[] };

export type RequestPatient = Pick<
  ConsultationPatient,
  'name' | 'age' | 'gender' | 'image' | 'date_of_birth' | 'hasMoreConsultation'
> & { phrId?: number; memberId?: number; dateOfBirth?: string };

/** A reason that a member may tick. `reason_text` is English or the marker "other", `text` is Arabic. */
export type Reason = {
  reason_id?: number | null;
  reason_text?: string;
  text?: string;
  reasonCategory?: { reason_category_id?: number; title?: string; reason_category_text?: string };
};

/** A symptom that the service reads out of a question. */
export type SymptomTag = { id: number; name_ar_simplified?: string | null };

/** Something that the member told in a chat, to be confirmed afterwards. */
export type ChatInfoEntry = {
  type: string;
  value: unknown;
  _id: number | string;
  is_correct?: boolean | null;
};
