import type { Moment, PlaceTime } from './moments';
import type { Flag } from './values';

type Named = { name_ar?: string; name_en?: string };

/** The chat between a member of a programme and its case manager. */
export type CdmChatService = {
  chat_service_id?: number;
  /** "CDM_" and the enrolment's id. */
  group_id?: string;
  chat_user_id?: number | string;
  member_id?: number;
  date_added?: Moment;
};

/** The specialist who follows a person's programme by chat. */
export type CaseManager = Named & {
  avatar?: string | null;
  /** "male", "female", or the word in the member's language. */
  gender?: string | null;
  specialty?: Named | null;
  country?: Named | null;
};

/** A person's place in a programme for a long-term disease. */
export type CdmUser = {
  tw_user_patient_category_id: number;
  tw_patient_category_id: number;
  phr_id?: number;
  chatService?: CdmChatService | null;
  caseManager?: CaseManager | null;
};

/** A doctor of a programme, who is a place of the directory. */
export type CdmDoctor = {
  location_id?: number;
  full_name?: string | null;
  name?: string | null;
  imageLink?: string | null;
  avatar?: string | null;
  specialty?: { name?: string | null; name_ar?: string | null } | null;
};

/** An appointment with a doctor of a programme. The server calls it a refill. */
export type CdmRefill = {
  tw_user_refill_id?: number;
  /** "pending" or "confirmed". */
  status?: string;
  /** As the member booked it. */
  refill_date?: PlaceTime;
  /** Comes only with the appointment's details. */
  location?: CdmDoctor | null;
};

/** What the programmes know of a person of the health record. */
export type TwUser = {
  tw_user_id?: number;
  nextTwUserRefill?: CdmRefill | null;
  twPatientCategories?: { tw_patient_category_id: number }[];
};

export type CategoryQuestionOption = {
  tw_patient_category_question_options_id: number;
  option?: string;
  option_ar?: string;
  option_en?: string;
  /** What is stored as the answer. */
  option_value?: string;
};

/** A question of a programme's questionnaire. */
export type CategoryQuestion = {
  tw_patient_category_question_id: number;
  question?: string;
  answer_type?: string;
  is_mandatory?: Flag;
  /** The question is asked only after this option of another question was chosen. */
  parent_option_id?: number | null;
  /** What a question that asks for a number allows. */
  range_from?: number | string | null;
  range_to?: number | string | null;
  patientCategoryQuestionOptions?: CategoryQuestionOption[];
};

/** A programme. */
export type PatientCategory = {
  videoMedia?: { url?: string | null } | null;
  patientSections?: { twPatientCategoryQuestions?: CategoryQuestion[] }[];
};

/** An answer to a programme's question, as it is sent. */
export type EntryAnswer = { question_id: number; answers: string | string[] };

/** A stored answer. One of several values comes as a row for each. */
type PhrEntryAnswer = {
  id?: number;
  tw_patient_category_question_id: number;
  answer?: string | null;
  twPatientCategoryQuestion?: CategoryQuestion | null;
};

/** A filled questionnaire. Every update is kept as a new one. */
export type PhrEntry = { id?: number; date?: Moment; phrEntryAnswers?: PhrEntryAnswer[] };
