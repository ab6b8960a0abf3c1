import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { askAboutBirth } from '#/pregnancy/shared/newborn';
import { createPerson } from './createPerson';

/** Adds somebody to the member's family on the way to something else. A newborn may be the child that she expects. */
export async function addPerson(fields: PhrPerson): Promise<ApiResponse<PhrPerson>> {
  const response = await createPerson(fields);
  if (response.code === 200 && response.data) await askAboutBirth(response.data);
  return response;
}
