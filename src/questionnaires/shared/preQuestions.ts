import type { PhrPerson } from '#/core/records/health';

/** The last four name questions only: their steps are those of other types. */
export const preQuestionsTypes = {
  RADIO: 'radio',
  CHECKBOX: 'checkbox',
  FREE_TEXT: 'free_text',
  TEXT: 'text',
  NUMARIC: 'numeric',
  DATE: 'date',
  SPONSOR: 'sponsor',
  BASIC_INFO: 'basicInfo',
  SELECT_PATIENT: 'selectPatient',
  DEFINE_PATIENT: 'definePatient',
  PATIENT_INFO: 'patientInfo',
  CHECK_PREGNANCY: 'pregnancy',
  DISEASE: 'diseases_autocomplete',
  DRUG: 'drug_autocomplete',
  ALLERGY: 'allergies_autocomplete',
  PREVIEW_PRE_ANSWERS: 'preview_pre_answers',
  INSURANCE: 'Insurance',
  HEIGHT: 'height',
  NAME: 'name',
  WEIGHT: 'weight',
  BLOOD_TYPES: 'blood',
} as const;

/** One choice of a question. Its labels are texts or text keys. */
export type PredefinedAnswer = {
  predefined_answer_id?: number | string;
  answer?: string;
  answer_en?: string;
  /** What a programme records for the choice. */
  value?: string;
  /** The person whom a choice of the patient stands for. */
  phr_id?: number;
};

/** A term that a question suggests, or what is told of a person who can be chosen. */
export type ExtraRelation = {
  term_id?: string;
  name?: string;
  phr_id?: number;
  gender?: string;
  age?: number | string;
};

export type SponsorPicture = { img?: string; 'img-option'?: { caption?: string } };

/** One question, as a host hands it to its step. */
export type PreQuestion = {
  /** The step that shows it, by its name in `componentsMap`. */
  type?: string;
  /** What it asks for. The host acts on the answer by this name. */
  predefined_question?: string;
  /** In place of `type`, in the questions of a health plan. */
  predefined_question_type?: string;
  predefined_question_id?: number;
  /** A step keeps what was entered for as long as its question keeps this. */
  question_id?: number | string;
  /** The title: a text or a text key, as is `unit`. */
  question?: string;
  unit?: string;
  is_mandatory?: boolean | number;
  predefinedAnswers?: PredefinedAnswer[];
  /** Read where `predefinedAnswers` is absent. */
  options?: PredefinedAnswer[];
  extraRelations?: ExtraRelation[];
  /** What was answered before, by the values that were recorded. The step begins with it. */
  answered?: string[];
  /** Whose record the answer completes. */
  person?: PhrPerson;
  questionItem?: { range_from?: number | string | null; range_to?: number | string | null };
  sliderList?: SponsorPicture[];
  /** Where a new family member was added, for analytics. */
  source?: string;
};
