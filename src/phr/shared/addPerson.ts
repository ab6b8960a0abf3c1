import { createNewPhr } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { askAboutBirth } from '#/pregnancy/shared/newborn';
import { keepPerson } from './keepPerson';

/** Adds somebody to the member's family on the way to something else. A newborn may be the child that she expects. */
export async function addPerson(fields: PhrPerson): Promise<ApiResponse<PhrPerson>> {
  const response = await createNewPhr(fields);
  if (response.code === 200 && response.data) {
    const person = { ...fields, ...response.data };
    keepPerson(person, true);
    await askAboutBirth(person);
  }
  return response;
}
