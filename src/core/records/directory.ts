import type { PlaceTime } from './moments';
import type { Flag } from './values';

type Id = number | string;
type InBothLanguages = { name_ar?: string; name_en?: string };

/** Records carry the kind as a number, routes and filters as this text. */
export const LocationType = { doctor: '1', hospital: '2', lab: '3', pharmacy: '6', insurer: '10' } as const;

export type Weekday = 'monday' | 'tuesday' | 'wednesday' | 'thursday' | 'friday' | 'saturday' | 'sunday';

/** A place of the directory. A profile, a search hit and an embedded place each bring some of the fields. */
export type DirectoryLocation = InBothLanguages & {
  id?: number;
  location_id?: number;
  location_type_id?: Id;
  /** The doctor's own account. */
  member_id?: number | null;
  name?: string;
  full_name?: string;
  fullName?: string;
  location_name?: string;
  imageLink?: string | null;
  image_url?: string | null;
  avatar?: string | null;
  specialty?: (InBothLanguages & { id?: Id; specialty_id?: Id; name?: string }) | null;
  country?:
    | (InBothLanguages & { id?: number; name?: string; currency?: string; translatedCurrency?: string })
    | null;
  city?: (InBothLanguages & { name?: string }) | null;
  address?: string | null;
  address_en?: string | null;
  address_1?: string | null;
  latitude?: string | null;
  longitude?: string | null;
  phone_1?: string | null;
  phone_2?: string | null;
  website?: string | null;
  email?: string | null;
  /** A link, or a profile's number. */
  face_book?: string | null;
  /** A link, or an account's name. */
  twitter?: string | null;
  youtube?: string | null;
  linked_in?: string | null;
  instagram?: string | null;
  description?: string | null;
  professional_background?: string | null;
  serviceTags?: { tag_name?: string }[] | null;
  insurances?: { name?: string | null }[] | null;
  locationWorkingHours?: { [Time in `${Weekday}_${'from' | 'to'}`]?: string | null } | null;
  /** An amount, which more text may follow after a blank. "0.00" is no fee at all. */
  visit_fees?: string | null;
  /** The same for a video visit. */
  inclinic_service_fee?: string | null;
  /** Minutes. */
  waiting_time?: number | string | null;
  appointment_examination_type?: string | null;
  availableAppointmentTypes?: unknown[] | null;
  appointment_types?: unknown[] | null;
  clinic_user?: Flag;
  /** Topics of the doctor's specialty. */
  subCategories?: (InBothLanguages & { sub_category_id?: number })[] | null;
};

/** A location as the search finds it. */
export type LocationHit = DirectoryLocation & { id: number; name: string };

export type Appointment = {
  appointment_id: number;
  appointment_date?: PlaceTime;
  status?: string;
  visit_status?: string;
  consultation_type?: string;
  location?: DirectoryLocation | null;
};

export type Specialty = { specialty_id: Id; name: string };

export type LocationSearchQuery = {
  keyword?: string;
  page?: number;
  'per-page'?: number;
  /** Field names with commas between them; a leading "-" sorts downwards. */
  sort?: string;
  /** Asks for the number of places of each kind in place of the rows. */
  facet?: boolean;
  /** An empty value means any. */
  filter?: {
    'specialty.id'?: Id;
    location_type_id?: Id;
    country_id?: Id;
    city_id?: Id;
    clinic_user?: 1;
    allow_appointment?: 1;
  };
};

export type FacetBucket = { key: string; doc_count: number };
export type LocationFacets = { locationTypes?: { buckets?: FacetBucket[] } };

/** Where the directory searches. */
export type DaleelCountry = {
  /** Arabic in both languages. */
  country: string;
  countryId: number;
  cityId: number;
  /** In the language of the moment of the choice. */
  city: string;
  iso2: string;
};
