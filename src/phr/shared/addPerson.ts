import { createNewPhr } from '#/core/endpoints';
import type { PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { keepPerson } from './keepPerson';

/** Adds somebody to the member's family on the way to something else. */
export async function addPerson(fields: PhrPerson): Promise<ApiResponse<PhrPerson>> {
  const response = await createNewPhr(fields);
  if (response.code === 200 && response.data) keepPerson({ ...fields, ...response.data }, true);
  return response;
}
