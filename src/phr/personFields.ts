import dayjs from 'dayjs';

import type { Country } from '#/core/countries';
import { arabicNum } from '#/core/numbers';
import { getGenderKey } from '#/core/people';
import type { PhrPerson } from '#/core/store/types';
import type { Gender } from '#/ui/QVGenderSelector';

type RelationId = PhrPerson['phr_relation_type_id'];

/** What the form holds of a person. */
export type PersonForm = {
  name: string;
  birthDate: string;
  relation: RelationId;
  gender: Gender | '';
  deliveryMethod: string;
  nationality?: Country;
  nationalId: string;
  /** Empty where the person lives with the member. */
  address: string;
};

export const CHILD = 6;

/** A father is a man and a sister a woman. Children and other relatives are asked about. */
const gendersOfRelations: Record<string, Gender | undefined> = {
  1: 'male',
  2: 'female',
  3: 'female',
  4: 'male',
  8: 'male',
  9: 'female',
};

export function isGenderAsked(relation: RelationId): boolean {
  return ['6', '7'].includes(String(relation));
}

/** The gender as the server knows it; empty while nobody has said it. */
export function knownGender(gender: unknown): Gender | '' {
  return gender === undefined || gender === null || gender === '' ? '' : getGenderKey(gender);
}

/** The person as it is sent. */
export function personFields(form: PersonForm, imageLink?: string) {
  const name = form.name.trim();
  const [first_name, last_name = ''] = name.split(/\s+/);
  const nationalId = arabicNum(form.nationalId).trim();
  const address = form.address.trim();
  return {
    name,
    first_name,
    last_name,
    date_of_birth: dayText(form.birthDate),
    gender: gendersOfRelations[String(form.relation)] ?? form.gender,
    phr_relation_type_id: form.relation,
    ...(form.nationality && { nationality_id: form.nationality.country_id }),
    ...(nationalId && { national_no: nationalId }),
    ...(address && { address }),
    ...(imageLink && { imageURL: imageLink }),
    ...(form.deliveryMethod && { delivery_method: form.deliveryMethod }),
  };
}

export type PersonFields = ReturnType<typeof personFields>;

function dayText(text: string): string {
  const day = dayjs(arabicNum(text));
  return day.isValid() ? day.locale('en').format('YYYY-MM-DD') : '';
}
