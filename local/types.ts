import type { Row } from './query';
import type { Text } from './reply';

export type Gender = 'male' | 'female';
type YesNo = 'yes' | 'no';

/** An account. What the app reads of it is put together in `main/memberRecord.ts`. */
export type Member = {
  member_id: number;
  /** 1: patient, 2: doctor. */
  member_type_id: number;
  first_name: string;
  last_name: string;
  gender: Gender | null;
  date_of_birth: string | null;
  email: string | null;
  /** Digits only, with the dialling code. */
  phone: string | null;
  phone_verified: boolean;
  password: string;
  /** The member's user id at each vendor that can sign the member in. */
  vendors: Partial<Record<'google' | 'apple' | 'facebook', string>>;
  country_id: number;
  imageLink: string | null;
  registrationStatus: string;
  subscription: Subscription | null;
  canAccessService: boolean;
  pendingFreeSubscription: Row | null;
  interests: number[];
  /** Lives of the next tokens in minutes, for trying out refresh and logout; used once. */
  nextTokens?: { access?: number; refresh?: number };
};

export type Subscription = Row & {
  qvo_subscription_status_id: number;
  qvo_subscription_plan_id: number;
  start_date: string;
  next_payment_date: string;
  number_of_consultations: number;
};

/** One person of a member's health record. */
export type Person = {
  phr_id: number;
  member_id: number;
  phr_relation_type_id: number;
  name: string;
  first_name?: string;
  last_name?: string;
  gender: Gender | null;
  date_of_birth: string | null;
  imageLink: string | null;
  phone?: string | null;
  nationality_id?: number | null;
  national_no?: string | null;
  address?: string | null;
  delivery_method?: string | null;
  height?: number | string | null;
  weight?: number | string | null;
  blood_type?: string | null;
  smoker?: YesNo | null;
  alchoholic?: YesNo | null;
  marital_status?: string | null;
  pregnant?: number;
  insurance_location_id?: number;
  /** Whether the person has any record of a kind: `having_drug`, `having_pregnancy` …; absent while never asked. */
  [answer: `having_${string}`]: string | undefined;
  phrDrugs: Row[];
  phrDiseases: Row[];
  phrAllergies: Row[];
  phrSurgeries: Row[];
  phrFamilyHistories: Row[];
  phrLabs: Lab[];
  phrVaccinations: Row[];
};

export type Lab = Row & { qvo_phr_lab_id: number; lab: Row; phrLabResults: Row[] };

export type Pregnancy = {
  id: number;
  phr_id: number;
  status: 'active' | 'inactive';
  date_of_last_period_first_day: string;
  end_date: string | null;
  baby_gender: string | null;
  childbirth: string | null;
  miscarriage: number;
};

export type Notification = Row & {
  _id: string;
  member_id: number;
  type: string;
  date_added: string;
  message: Text | string;
  /** Shown in the list at least once; opened by a tap. */
  seen: boolean;
  opened: boolean;
};

/** A code sent to a phone. */
export type SentCode = { phone: string; code: string; via: string; expires: number; sent: number };

export type StoredFile = { id: number; name: string; type: string; content: Uint8Array<ArrayBuffer> };

export type DrugReminder = Row & {
  qvo_drug_reminder_id: number;
  member_id: number;
  /** The first day. The later ones follow from the frequency. */
  start_date: string;
  drugReminderTimes: Row[];
};

export type LactationReminder = Row & { id: number; member_id: number };
