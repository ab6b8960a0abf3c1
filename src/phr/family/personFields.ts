import type { PhrPerson } from '#/core/records/health';
import { isoDay } from '#/core/time/dates';
import { dateOfDay, dayOf } from '#/core/time/days';
import { arabicNum } from '#/core/utils/numbers';
import { getGenderKey, nameParts } from '#/core/utils/people';
import { changedFields } from '#/phr/shared/changedFields';
import { genderOfRelation } from '#/phr/shared/relations';
import { type Nationality, nationalityOf } from '#/phr/shared/views/NationalityFields';
import type { Gender } from '#/ui/choices/QVGenderSelector';

/** What the form holds of a person. */
export type PersonForm = {
  name: string;
  birthDate: string;
  relation: PhrPerson['phr_relation_type_id'];
  gender: Gender | '';
  deliveryMethod: string;
} & Partial<SaudiForm>;

/** What is asked of persons in Saudi Arabia alone. */
export type SaudiForm = Nationality & {
  address: string;
  /** At the member's address, which is theirs too. */
  livesWithMember: boolean;
};

export function formOf(stored: PhrPerson): PersonForm {
  return {
    name: stored.name ?? '',
    // Unknown dates come as the text "null", too.
    birthDate: (dateOfDay(stored.date_of_birth) && stored.date_of_birth) ?? '',
    relation: stored.phr_relation_type_id,
    gender: knownGender(stored.gender),
    deliveryMethod: stored.delivery_method ?? '',
  };
}

export function saudiFormOf(stored: PhrPerson): SaudiForm {
  const { address } = stored;
  return { ...nationalityOf(stored), address: address ?? '', livesWithMember: !address };
}

/** The gender as the server knows it; empty while nobody has said it. */
export function knownGender(gender: unknown): Gender | '' {
  return gender === undefined || gender === null || gender === '' ? '' : getGenderKey(gender);
}

/** The person as it is sent. `stored` is what the server has of them. */
export function personFields(form: PersonForm, stored: PhrPerson = {}) {
  const name = form.name.trim();
  return {
    name,
    ...nameParts(name),
    date_of_birth: dayText(form.birthDate),
    gender: genderOfRelation(form.relation) ?? form.gender,
    phr_relation_type_id: form.relation,
    ...(form.nationality && { nationality_id: form.nationality.country_id }),
    ...entered('national_no', form.nationalId && arabicNum(form.nationalId), stored),
    ...(!form.livesWithMember && entered('address', form.address, stored)),
    ...(stored.imageLink && { imageURL: stored.imageLink }),
    ...(form.deliveryMethod && { delivery_method: form.deliveryMethod }),
  };
}

/** An empty text is only sent where it takes away what is stored. */
function entered<Field extends 'national_no' | 'address'>(
  field: Field,
  text: string | undefined,
  stored: PhrPerson,
): { [Name in Field]?: string } {
  const value = text?.trim();
  const isSent = value || (value === '' && stored[field]);
  return (isSent ? { [field]: value } : {}) as { [Name in Field]?: string };
}

export type PersonFields = ReturnType<typeof personFields>;

/** What the form says otherwise than the server. The parts of a name go with it, and a photo by itself. */
export function changesOf(fields: PersonFields, stored: PhrPerson): Partial<PersonFields> {
  const { first_name, last_name, imageURL, ...others } = fields;
  const changes = changedFields(stored, others);
  return changes.name === undefined ? changes : { ...changes, first_name, last_name };
}

function dayText(text: string): string {
  const day = dayOf(arabicNum(text));
  return day.isValid() ? isoDay(day) : '';
}
