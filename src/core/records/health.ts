import type { PhrVaccination } from './children';
import type { Pregnancy } from './pregnancy';
import type { TwUser } from './programmes';
import type { FreeQuestion } from './questions';
import type { Flag } from './values';

/** A person's id in the health record. Links and messages carry it as text. */
export type PhrId = number | string;

/** One person of the member's health record. Relation 5 is the member, 6 a child. */
export type PhrPerson = {
  phr_id?: number;
  phr_relation_type_id?: number | string;
  name?: string;
  first_name?: string;
  last_name?: string;
  gender?: string;
  date_of_birth?: string;
  age?: number | string;
  imageLink?: string;
  /** Other addresses of the photo. */
  imageUrl?: string | null;
  image?: string | null;
  phone?: string | null;
  nationality_id?: number | null;
  /** The account that the person belongs to, when it is asked for. */
  member?: { phone?: string | null } | null;
  national_no?: string | null;
  address?: string | null;
  phrAddress?: PhrAddress | null;
  latitude?: number | string | null;
  longitude?: number | string | null;
  /** How a child was born: "normal" or "caesarean". */
  delivery_method?: string | null;
  /** In centimetres and kilograms. */
  height?: number | string | null;
  weight?: number | string | null;
  blood_type?: string | null;
  smoker?: string | null;
  alchoholic?: string | null;
  marital_status?: string | null;
  enable_pregnancy?: Flag;
  activeQuestions?: FreeQuestion[];
  phrPregnancy?: Pregnancy | null;
  twUser?: TwUser | null;
  member_id?: number;
  phrDrugs?: PhrRecord[];
  phrDiseases?: PhrRecord[];
  phrAllergies?: PhrRecord[];
  phrSurgeries?: PhrRecord[];
  phrLabs?: PhrRecord[];
  phrFamilyHistories?: PhrRecord[];
  phrVaccinations?: PhrVaccination[] | null;
  /** Whether the person has any record of a kind: "yes", "no", or nothing while never asked. */
  [answer: `having_${string}`]: string | null | undefined;
};

type PhrAddress = {
  address?: string | null;
  city?: { city_id?: number; name_ar?: string } | null;
  qvo_area_id?: number | null;
  latitude?: number | string | null;
  longitude?: number | string | null;
};

export type PhrRelationType = { phr_relation_type_id: number; name: string };

type Named = { name?: string | null } | null;

export type PhrLabResult = {
  qvo_phr_lab_result_id?: number;
  result?: string | number | null;
  unit?: string | null;
  lab_date?: string | null;
  center_name?: string | null;
};

/** The fields by which the kinds of records are deleted. */
type PhrRecordIdField =
  | 'qvo_phr_lab_result_id'
  | 'phr_surgery_id'
  | 'phr_disease_id'
  | 'phr_drug_id'
  | 'phr_allergy_id'
  | 'qvo_phr_family_history_id';

/** One record of a person, of any kind: each kind has some of these fields. */
export type PhrRecord = { [Field in PhrRecordIdField]?: number } & {
  term_id?: number | string | null;
  drug_id?: number | string | null;
  /** What the member typed where no term or drug was chosen: `disease_name`, `drug_name` and so on. */
  [typed: `${string}_name`]: string | null | undefined;
  name?: string | null;
  name_ar?: string | null;
  note?: string | null;
  description?: string | null;
  /** What the record names: a disease, an allergy or a surgery of the encyclopaedia, a lab test, a drug. */
  term?: (Named & { arabic_term?: string | null; english_term?: string | null }) | null;
  lab?: Named;
  drug?: (Named & { name_ar?: string | null; name_en?: string | null }) | null;
  drugCommercial?: { name_ar?: string | null; name_en?: string | null } | null;
  phrLabResults?: PhrLabResult[];
  surgery_date?: string | null;
  medical_provider?: string | null;
  doctor_name?: string | null;
  phr_relation_type_id?: number | string | null;
};
