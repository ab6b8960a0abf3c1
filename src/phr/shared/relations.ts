import type { PhrPerson } from '#/core/records/health';
import type { Gender } from '#/ui/choices/QVGenderSelector';

/** How somebody is related to the member, by the server's number. It comes as a text, too. */
type RelationId = PhrPerson['phr_relation_type_id'];

export const OWN = 5;
export const CHILD = 6;
export const OTHER = 7;

/** A father is a man and a sister a woman. Children and other relatives are asked about. */
const gendersOfRelations: Record<string, Gender | undefined> = {
  1: 'male',
  2: 'female',
  3: 'female',
  4: 'male',
  8: 'male',
  9: 'female',
};

export function genderOfRelation(relation: RelationId): Gender | undefined {
  return gendersOfRelations[String(relation)];
}

export function isGenderAsked(relation: RelationId): boolean {
  return [CHILD, OTHER].includes(Number(relation));
}

export function isChild({ phr_relation_type_id }: PhrPerson): boolean {
  return Number(phr_relation_type_id) === CHILD;
}

/** Of a family's persons. Feeding is about the baby, whoever stands first. */
export function youngestChild(persons: PhrPerson[] = []): PhrPerson | undefined {
  const birthday = ({ date_of_birth }: PhrPerson) => date_of_birth ?? '';
  const [youngest] = persons
    .filter(isChild)
    .sort((one, other) => birthday(other).localeCompare(birthday(one)));
  return youngest;
}

/** Whether a person is the member. */
export function isOwnPerson({ phr_relation_type_id }: PhrPerson): boolean {
  return Number(phr_relation_type_id) === OWN;
}
