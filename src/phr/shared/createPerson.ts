import { createNewPhr } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { YEARS_OF_PREGNANCY } from '#/core/settings/medicalFigures';
import { isSameName } from '#/core/text/matchesTyped';
import { t } from '#/core/text/translate';
import { wholeName } from '#/core/utils/people';
import { askWhether } from '#/ui/overlays/askFirst';
import { ageText, yearsOf } from './age';
import { isAnotherPerson } from './isAnotherPerson';
import { keepPerson } from './keepPerson';
import { isChild, isGrown } from './relations';

/**
 * Makes a person's record, and shows them in the family. Somebody of the same day and nearly the same name may be a twin:
 * "المولود" and "المولود الثاني". With one name and day for both, nobody could tell their records apart.
 */
export async function createPerson(fields: PhrPerson): Promise<ApiResponse<PhrPerson>> {
  const isOther = async (there: PhrPerson) => {
    const isSame = isSameName(there.name, wholeName(fields)) && there.date_of_birth === fields.date_of_birth;
    return !isSame && isAnotherPerson(there, fields);
  };
  const response =
    refusedAge(fields) ?? ((await isAgeMeant(fields)) ? await createNewPhr(fields, isOther) : { code: 704 });
  if (response.code !== 200) return response;
  // The reply may name no more than the new id.
  const data = { name: wholeName(fields), ...fields, ...response.data };
  keepPerson(data, true);
  return { ...response, data };
}

/** Who doesn't know their father's birthday takes today's, and doctors would read of a newborn. */
export const refusedAge = ({
  phr_relation_type_id,
  date_of_birth,
}: PhrPerson): ApiResponse<PhrPerson> | undefined =>
  isGrown(phr_relation_type_id) && Number(yearsOf({ date_of_birth })) < YEARS_OF_PREGNANCY.least
    ? { code: 422, message: t('isTooYoung', ageText(date_of_birth)) }
    : undefined;

/** An uncle whose year was left at this one. A nephew may be a baby, so it is asked. */
const isAgeMeant = async (person: PhrPerson) =>
  isChild(person) ||
  yearsOf(person) !== 0 ||
  askWhether({ title: t('isAgeMeant', ageText(person.date_of_birth)) });
