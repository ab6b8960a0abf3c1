import type { PhrVaccination } from './children';
import type { Pregnancy } from './pregnancy';
import type { TwUser } from './programmes';
import type { FreeQuestion } from './questions';
import type { Flag, FreeRecord } from './values';

/** A person's id in the health record. Links and messages carry it as text. */
export type PhrId = number | string;

/** One person of the member's health record. Relation 5 is the member, 6 a child. */
export type PhrPerson = FreeRecord & {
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
  phrVaccinations?: PhrVaccination[] | null;
  /** Whether the person has any record of a kind: "yes", "no", or nothing while never asked. */
  [answer: `having_${string}`]: string | null | undefined;
};

export type PhrAddress = {
  address?: string | null;
  city?: { city_id?: number; name_ar?: string } | null;
  qvo_area_id?: number | null;
  latitude?: number | string | null;
  longitude?: number | string | null;
};

export type PhrRelationType = { phr_relation_type_id: number; name: string };

type Named = { name?: string | null } | null;

export type PhrLabResult = FreeRecord & {
  qvo_phr_lab_result_id?: number;
  result?: string | number | null;
  unit?: string | null;
  lab_date?: string | null;
  center_name?: string | null;
};

/** One record of a person, of any kind: each kind has some of these fields. */
export type PhrRecord = FreeRecord & {
  name?: string | null;
  name_ar?: string | null;
  note?: string | null;
  description?: string | null;
  /** What the record names: a disease, an allergy or a surgery of the encyclopaedia, a lab test, a drug. */
  term?: (Named & { arabic_term?: string | null; english_term?: string | null }) | null;
  lab?: Named;
  drug?: (Named & { name_ar?: string | null; name_en?: string | null }) | null;
  allergy_name?: string | null;
  drugCommercial?: { name_ar?: string | null; name_en?: string | null } | null;
  phrLabResults?: PhrLabResult[];
  surgery_date?: string | null;
  medical_provider?: string | null;
  doctor_name?: string | null;
  phr_relation_type_id?: number | string | null;
};
