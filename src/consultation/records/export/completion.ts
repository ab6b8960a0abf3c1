import type { PhrPerson } from '#/core/records/health';
import { arabicNum } from '#/core/utils/numbers';
import { nameParts } from '#/core/utils/people';

const fields = ['name', 'date_of_birth', 'gender', 'weight', 'nationality_id', 'national_no'] as const;
type Field = (typeof fields)[number];

/** What stands in the form. A field that it does not show is absent. */
type Entered = {
  name?: string;
  date_of_birth?: string;
  gender?: string;
  weight?: string;
  nationality_id?: number;
  national_no?: string;
  address: string;
};

/** A number that was never given may be stored as 0, also as a text. */
export const lacks = (person: PhrPerson, field: Field): boolean =>
  !person[field] || Number(person[field]) === 0;

/** The person may have been completed elsewhere since the consultation copied them. */
export const isComplete = (person: PhrPerson): boolean =>
  !fields.some((field) => lacks(person, field)) && Boolean(person.phrAddress?.address);

/** Where the person's address lies, once it has been put on a map. */
export function locationOf({ latitude, longitude, phrAddress }: PhrPerson) {
  if (!Number(latitude) || !Number(longitude) || !phrAddress) return undefined;
  const place = { latitude: phrAddress.latitude, longitude: phrAddress.longitude };
  return Number(place.latitude) + Number(place.longitude) > 0 ? place : undefined;
}

/** The person's update. What is absent here is not sent. */
export function completionOf(stored: PhrPerson, { name, national_no, ...rest }: Entered) {
  const whole = name?.trim().replace(/\s+/g, ' ');
  return {
    phr_relation_type_id: stored.phr_relation_type_id ?? '',
    name: whole,
    ...(whole !== undefined && nameParts(whole)),
    national_no: arabicNum(national_no?.trim()) || undefined,
    ...rest,
    city: stored.phrAddress?.city?.city_id,
    area: stored.phrAddress?.qvo_area_id || undefined,
    ...locationOf(stored),
  };
}
