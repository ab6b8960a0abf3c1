import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { updateCurrentPhr } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { readPerson } from './changePerson';

/** Reads one person with all their records, and keeps them as the one whose records are shown. */
export async function updateTheCurrentPhr({ phrId }: { phrId?: PhrId }): Promise<ApiResponse<PhrPerson>> {
  if (!phrId) return {};
  const response = await readPerson(phrId);
  const { code, data } = response;
  if (code === 200 && data) Constants.store?.dispatch(updateCurrentPhr(data));
  return response;
}

/** The person whose records a screen shows. What the phone holds of this very person shows while it is read. */
export function useCurrentPhr(phrId?: PhrId) {
  const held = useAppSelector((state) => state.phrData.inProgressPHR);
  const reply = useReply(() => updateTheCurrentPhr({ phrId }), phrId);
  return { ...reply, data: held && isSameId(held.phr_id, phrId) ? held : reply.data };
}
