import type { PhrPerson } from '#/core/records/health';
import { asFailure, isRefusal, isTaken } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { untilAnswered } from '#/core/service/untilAnswered';
import { sessionNumber } from '#/core/session/secureStore';
import { readJson } from '#/core/utils/storedValue';
import { changePerson } from '#/phr/shared/changePerson';
import { joined } from '#/platform/joined';
import { storage } from '#/platform/storage/fastStore';

let isBeginning = false;

/**
 * The servers begin pregnancies of married women only, and the pregnancy edition doesn't ask. Afterwards her own answer stands
 * again, and where nobody has asked her there is none.
 */
export async function asMarried<Begun>(
  { phr_id, marital_status = null }: PhrPerson,
  told: { having_pregnancy?: 'yes' },
  begin: () => Promise<ApiResponse<Begun>>,
): Promise<ApiResponse<Begun>> {
  isBeginning = true;
  storage.set('maritalStatus', JSON.stringify({ phr_id, marital_status }));
  const saved = await changePerson(phr_id, { ...told, marital_status: 'married' });
  if (isRefusal(saved.code)) storage.delete('maritalStatus');
  const response = isTaken(saved) ? await begin() : asFailure(saved);
  isBeginning = false;
  await restore();
  return response;
}

/** Whether nothing is left to be restored. */
async function restore(): Promise<boolean> {
  const own = readJson<PhrPerson>(storage.getString('maritalStatus'));
  if (!own) return true;
  if (isBeginning) return false;
  const { code } = await changePerson(own.phr_id, { marital_status: own.marital_status });
  const isOver = isTaken({ code }) || isRefusal(code);
  if (isOver) storage.delete('maritalStatus');
  return isOver;
}

/** The line may have been gone, or the app closed, before her answer stood again. */
export const restoreMaritalStatus = joined(() => untilAnswered('maritalStatus', restore), sessionNumber);
