import { CHILD, HUSBAND, OTHER, OWN, type PhrPerson, WIFE } from '#/core/records/health';
import type { Member } from '#/core/records/member';
import { isPregnancyApp } from '#/core/settings/edition';
import { inOwnDirection } from '#/core/text/asWritten';
import { t } from '#/core/text/translate';
import { getGenderKey } from '#/core/utils/people';
import type { Gender } from '#/ui/choices/QVGenderSelector';

/** How somebody is related to the member, by the server's number. It comes as a text, too. */
type RelationId = PhrPerson['phr_relation_type_id'];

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

export const isParent = (relation: RelationId): boolean => [1, 2].includes(Number(relation));

/** Parents, and a wife or husband. */
export const isGrown = (relation: RelationId): boolean =>
  isParent(relation) || [WIFE, HUSBAND].includes(Number(relation));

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

/** The member among the family's names. "Me" would be whoever holds the phone: families share an account. */
export const nameOfOwner = ({ name, gender }: { name?: string; gender?: unknown }): string =>
  name ? inOwnDirection(`${name} (${accountOwner(gender)})`) : accountOwner(gender);

export const accountOwner = (gender: unknown): string =>
  t(gender && getGenderKey(gender) === 'female' ? 'accountOwner_female' : 'accountOwner');

export function isWife({ phr_relation_type_id }: PhrPerson): boolean {
  return Number(phr_relation_type_id) === WIFE;
}

/** Whether a wife may use her husband's account: the pregnancy edition is a woman's. */
export const isHusbands = ({ gender }: Member): boolean => isPregnancyApp() && gender === 'male';

/** In the pregnancy edition a husband is offered to add his wife: under his own name doctors would read of a man. */
export const lacksWife = (member: Member): boolean => isHusbands(member) && !member.phrs?.some(isWife);
