import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { Constants } from '#/core/settings/constants';
import { updateCurrentPhr } from '#/core/store/actions';
import { orLastReading } from '#/core/store/lastReadings';
import { useAppSelector } from '#/core/store/store';
import { isSameId } from '#/core/utils/ids';
import { useReply } from '#/ui/hooks/useReply';
import { readPerson } from './changePerson';

/** Reads one person with all their records, and keeps them as the one whose records are shown. */
export async function updateTheCurrentPhr({ phrId }: { phrId?: PhrId }): Promise<ApiResponse<PhrPerson>> {
  if (!phrId) return {};
  // In a hospital's cellar somebody asks for the allergies.
  const response = await orLastReading(`person ${phrId}`, () => readPerson(phrId));
  const { code, data, readAt } = response;
  if (code === 200 && data && !readAt) Constants.store?.dispatch(updateCurrentPhr(data));
  return response;
}

type Answer = ReturnType<typeof updateTheCurrentPhr>;

/**
 * The person whose records a screen shows. What the phone holds of this very person shows while it is read. `complete` may
 * add to the answer.
 */
export function useCurrentPhr(phrId?: PhrId, complete = (reading: Answer) => reading) {
  const held = useAppSelector((state) => state.phrData.inProgressPHR);
  const reply = useReply(() => complete(updateTheCurrentPhr({ phrId })), phrId);
  return { ...reply, data: held && isSameId(held.phr_id, phrId) ? { ...reply.data, ...held } : reply.data };
}
