import type { Flag, FreeRecord } from '#/core/records/values';

export type { Flag, FreeRecord };

/** The consultation mediums open in the user's country, each 1 or 0. `gsm` is the voice call. */
export type ServiceMediums = {
  gsm: 0 | 1;
  chat: 0 | 1;
  free_questions?: 0 | 1;
  video?: 0 | 1;
};

export type Pregnancy = FreeRecord & {
  status?: 'active' | 'inactive';
  date_of_last_period_first_day?: string;
  end_date?: string;
  baby_gender?: string;
  childbirth?: string;
  miscarriage?: Flag;
};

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
  national_no?: string | null;
  address?: string | null;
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
  phrPregnancy?: Pregnancy | null;
  /** Whether the person has any record of a kind: "yes", "no", or nothing while never asked. */
  [answer: `having_${string}`]: string | null | undefined;
};

export type PhrRelationType = { phr_relation_type_id: number; name: string };

export type Subscription = FreeRecord & {
  qvo_subscription_status_id?: number;
  subscriptionPlan?: FreeRecord;
};

/** The signed-in member: the server's record with a few fields of the app's own. */
export type Member = {
  member_id?: number;
  name?: string;
  first_name?: string;
  last_name?: string;
  email?: string;
  phone?: string;
  phone_verified?: Flag;
  /** "male", "female", or the Arabic word. */
  gender?: string;
  date_of_birth?: string;
  age?: number;
  imageLink?: string;
  member_type_id?: number;
  registrationStatus?: string;
  country_id?: number;
  country?: FreeRecord & { country_id?: number; name?: string };
  city?: FreeRecord & { name?: string };
  /** The one gate of paid services. */
  canAccessService?: Flag;
  subscription?: Subscription | null;
  pendingFreeSubscription?: FreeRecord | null;
  subscriptionArchives?: FreeRecord[];
  subCategories?: FreeRecord[];
  lastConsultation?: FreeRecord | null;
  myPhr?: PhrPerson;
  phrs?: PhrPerson[];
  phrRelationTypes?: PhrRelationType[];

  // The app's own
  userId?: number | string;
  username?: string;
  msisdn?: string;
  /** True from the login until the first full record arrives. */
  loading?: boolean;
  phr?: PhrPerson;
  memberId?: number;
  reserved_appointments?: FreeRecord[];
};

export type FreeQuestionDraft = {
  question_body?: string;
  title?: string;
  tags?: unknown;
  from?: string;
};

/** A button of the medium sheet. */
export type MediumButton = {
  title: string;
  description: string;
  icon: 'ic_call_new_b' | 'ic_chat_reskin' | 'ic_chat_cdm';
  type: 'GSM' | 'Chat';
};

/** Which popup the popup host shows, with that popup's inputs. */
export type PopupRequest = FreeRecord & { key: string | null };
