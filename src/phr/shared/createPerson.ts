import { createNewPhr } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import { isSameName } from '#/core/text/matchesTyped';
import { wholeName } from '#/core/utils/people';
import { isAnotherPerson } from './isAnotherPerson';

/**
 * Makes a person's record. Somebody of the same day and nearly the same name may be a twin: "المولود" and "المولود الثاني".
 * With one name and day for both, nobody could tell their records apart.
 */
export const createPerson = (fields: PhrPerson) =>
  createNewPhr(fields, async (there) => {
    const isSame = isSameName(there.name, wholeName(fields)) && there.date_of_birth === fields.date_of_birth;
    return !isSame && isAnotherPerson(there, fields);
  });
