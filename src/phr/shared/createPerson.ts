import { createNewPhr, getPhrList } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { currentMember } from '#/core/session/currentMember';
import { wholeFamily } from '#/core/session/family';
import { YEARS_OF_PREGNANCY } from '#/core/settings/medicalFigures';
import { listed } from '#/core/text/listed';
import { isSameName, mayBeSameName } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { dayOf } from '#/core/utils/days';
import { isSameId } from '#/core/utils/ids';
import { wholeName } from '#/core/utils/people';
import { isStillExpected } from '#/pregnancy/shared/isPregnant';
import { askWhether } from '#/ui/overlays/askFirst';
import { ageText, yearsOf } from './age';
import { changePerson } from './changePerson';
import { isAnotherPerson, isUnnamed } from './isAnotherPerson';
import { keepPerson } from './keepPerson';
import { isChild, isGrown, isParent } from './relations';
import { ownPerson } from './useOwnPerson';

/**
 * Makes a person's record, and shows them in the family. Somebody of the same day and nearly the same name may be a twin:
 * "المولود" and "المولود الثاني". With one name and day for both, nobody could tell their records apart.
 */
export async function createPerson(fields: PhrPerson): Promise<ApiResponse<PhrPerson>> {
  let isAnother: boolean | undefined;
  const isOther = async (there: PhrPerson) => {
    const isSame = isSameName(there.name, wholeName(fields)) && there.date_of_birth === fields.date_of_birth;
    if (!isSame) isAnother = await isAnotherPerson(there, fields);
    return isAnother;
  };
  // In week 5 a mother adds the child that she expects, as born today.
  const isUnborn =
    isStillExpected(fields) &&
    !(await askWhether({ title: t('isChildBorn'), body: t('childIsAddedOnceBorn') }));
  if (isUnborn) return { code: 704 };
  const refusal = await refuseAge(fields);
  if (refusal) return refusal;
  const newborn = await newbornInPlaceOf(fields);
  if (newborn && !(await isOther(newborn)))
    return isAnother === false ? giveName(newborn, fields) : { code: 704 };
  const parent = parentInPlaceOf(fields);
  const isStopped = parent && !(await isOther(parent));
  const response = isStopped ? { code: 704 } : await createNewPhr(fields, isOther);
  // Who has said so needs no advice about twins.
  if (isAnother === false) return { code: 409, message: t('chooseFromFamily') };
  if (response.code !== 200) return response;
  // The reply may name no more than the new id.
  const data = { name: wholeName(fields), ...fields, ...response.data };
  keepPerson(data, true);
  return { ...response, data };
}

/**
 * A child gets the name days after the birth, and the other parent may have just added it on another phone. Added once with
 * the name and once without, it would have two records, each with half of the vaccinations.
 */
async function newbornInPlaceOf(fields: PhrPerson): Promise<PhrPerson | undefined> {
  if (!isChild(fields)) return undefined;
  const { code, data } = await getPhrList({ 'per-page': 50 });
  const family = (code === 200 && data) || wholeFamily();
  return family.find(
    (one) =>
      isChild(one) &&
      isUnnamed(one) !== isUnnamed(fields) &&
      one.gender === fields.gender &&
      Math.abs(dayOf(one.date_of_birth).diff(dayOf(fields.date_of_birth), 'day')) <= 1,
  );
}

/** A name that is there stays. */
async function giveName(child: PhrPerson, entered: PhrPerson): Promise<ApiResponse<PhrPerson>> {
  keepPerson(child, true);
  if (isUnnamed(entered)) return { code: 200, data: child };
  const { name, first_name, last_name } = entered;
  const response = await changePerson(child.phr_id, { name, first_name, last_name });
  return response.code === 200 ? { ...response, data: { ...child, name, ...response.data } } : response;
}

/** Nobody has two mothers, but many call theirs "أم بدر" here and by her name there. One of a like name is found anyway. */
const parentInPlaceOf = (fields: PhrPerson): PhrPerson | undefined =>
  wholeFamily().find(
    ({ phr_relation_type_id: relation, name = '' }) =>
      isParent(relation) &&
      isSameId(relation, fields.phr_relation_type_id) &&
      !mayBeSameName(name, wholeName(fields)),
  );

/** Why somebody is not saved whose age can't be right, or is not meant so. */
export async function refuseAge(person: PhrPerson): Promise<ApiResponse<PhrPerson> | undefined> {
  const { phr_relation_type_id: relation, date_of_birth } = person;
  const years = Number(yearsOf({ date_of_birth }));
  const { least } = YEARS_OF_PREGNANCY;
  // A mother may have chosen "mother" for her child: the age alone would make her change the year that is right.
  const type = currentMember()?.phrRelationTypes?.find((one) => isSameId(one.phr_relation_type_id, relation));
  const told = listed([type?.name, ageText(date_of_birth)]);
  // Who doesn't know their father's birthday takes today's, and doctors would read of a newborn.
  if (isGrown(relation) && years < least) return { code: 422, message: t('isTooYoung', told) };

  const yearsOlder = years - Number(yearsOf(ownPerson() ?? {}));
  const isOdd = isChild(person)
    ? yearsOlder > -least
    : // A nephew may be a baby, and an uncle whose year was left at this one is none.
      years === 0 || (isParent(relation) && yearsOlder < least);
  const isMeant = !isOdd || (await askWhether({ title: t('isAgeMeant', told) }));
  return isMeant ? undefined : { code: 704 };
}
