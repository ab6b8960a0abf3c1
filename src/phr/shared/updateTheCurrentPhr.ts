import type { PhrId, PhrPerson } from '#/core/records/health';
import type { ApiResponse } from '#/core/service/serviceClient';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { updateCurrentPhr, updatePhr } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import { tinyStore, useTinyStore } from '#/ui/hooks/tinyStore';
import { readPerson } from './changePerson';

type Options = {
  phrId?: PhrId;
  /** The person also becomes the one that the questionnaires read. */
  forQuestionnaires?: boolean;
  /** The person becomes the one whose records are shown. */
  isInProgress?: boolean;
  /** Runs in every outcome, without a response when there was nobody to read. */
  callback?: (response?: ApiResponse<PhrPerson>) => void;
};

type Read = { phrId?: PhrId; state: 'reading' | 'done' | 'failed' };

// A slow reply about the person asked for before must not take the place of the one asked for since.
const shownRead = tinyStore<Read>({ state: 'done' });
let questionnaireRead: Read | undefined;

/** Reads one person with all their records into the store. */
export async function updateTheCurrentPhr({
  phrId,
  forQuestionnaires,
  isInProgress,
  callback,
}: Options): Promise<void> {
  if (!phrId) {
    callback?.();
    return;
  }
  const isSameMember = rememberMember();
  const read: Read = { phrId, state: 'reading' };
  if (forQuestionnaires) questionnaireRead = read;
  if (isInProgress) shownRead.set(read);

  const response = await readPerson(phrId);
  const isSound = response?.code === 200 && isSamePerson(response.data, phrId);
  const person = isSound && isSameMember() ? response.data : undefined;
  if (person && questionnaireRead === read) Constants.store?.dispatch(updatePhr(person));
  if (shownRead.get() === read) {
    if (person) Constants.store?.dispatch(updateCurrentPhr(person));
    shownRead.set({ phrId, state: person ? 'done' : 'failed' });
  }
  callback?.(response);
}

function isSamePerson(person: PhrPerson | null | undefined, phrId?: PhrId): boolean {
  return phrId !== undefined && String(person?.phr_id) === String(phrId);
}

/**
 * The person whose records a screen shows: nobody until this very person has been read. `isStale` tells that what
 * there is may be old, or missing, and that nothing newer is on its way.
 */
export function useCurrentPhr(phrId?: PhrId) {
  const read = useTinyStore(shownRead);
  const last = useAppSelector((state) => state.phrData.inProgressPHR);
  const person = last && isSamePerson(last, phrId) ? last : undefined;
  const state = String(read.phrId) === String(phrId) ? read.state : 'failed';
  return {
    person,
    isReading: state === 'reading',
    isStale: state === 'failed' || (state === 'done' && !person),
  };
}
