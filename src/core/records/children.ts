/** Something that most children can do by an age. */
export type DevelopmentStage = {
  id: number;
  /** The age of its phase, in days. */
  no_of_days: number;
  question: string;
  /** Those of the member's children who have reached it. */
  phrDevelopmentStages?: PhrDevelopmentStage[] | null;
};

type PhrDevelopmentStage = { id: number; phr_id: number };

/** One dose of the vaccination schedule. */
export type Vaccine = {
  qvo_vaccine_calculator_configuration_id: number;
  /** The age in days at which it is due. */
  schedule: number;
  /** 1 for a required one. */
  is_mandatory?: number;
  drug?: { drug_id?: number; name?: string | null; name_ar?: string | null } | null;
};

/** A dose that a child has received. */
export type PhrVaccination = {
  qvo_phr_vaccination_id: number;
  qvo_vaccine_calculator_configuration_id: number;
  taken_at: string;
};

export type LactationFaq = { qvo_lactation_faq_id: number; question_body?: string; answer_body?: string };
