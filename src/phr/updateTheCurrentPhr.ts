import { Constants } from '#/core/constants';
import { getPhrData } from '#/core/endpoints';
import type { ApiResponse } from '#/core/serviceClient';
import { updateCurrentPhr, updatePhr } from '#/core/store/actions';
import { useAppSelector } from '#/core/store/store';
import type { PhrPerson } from '#/core/store/types';
import { tinyStore, useTinyStore } from '#/ui/tinyStore';
import { rememberMember } from './rememberMember';
import type { PhrId } from './types';

type Options = {
  phrId?: PhrId;
  /** The person also becomes the one that the questionnaires read. */
  isMe?: boolean;
  /** The person becomes the one whose records are shown. */
  isInProgress?: boolean;
  /** Runs in every outcome, without a response when there was nobody to read. */
  callback?: (response?: ApiResponse<PhrPerson>) => void;
};

type Read = { phrId?: PhrId; state: 'reading' | 'done' | 'failed' };

const expand = [
  'phrDrugs.drug',
  'phrDrugs.drugName',
  'phrDrugs.drugCommercial',
  'phrSurgeries.term',
  'phrAllergies.term',
  'phrLabs.lab',
  'phrLabs.phrLabResults',
  'phrFamilyHistories.term',
  'phrDiseases.term',
  'phrPregnancy',
].join();

// A slow reply about the person asked for before must not take the place of the one asked for since.
const shownRead = tinyStore<Read>({ state: 'done' });
let questionnaireRead: Read | undefined;

/** Reads one person with all their records into the store. */
export async function updateTheCurrentPhr({ phrId, isMe, isInProgress, callback }: Options): Promise<void> {
  if (!phrId) {
    callback?.();
    return;
  }
  const isSameMember = rememberMember();
  const read: Read = { phrId, state: 'reading' };
  if (isMe) questionnaireRead = read;
  if (isInProgress) shownRead.set(read);

  const response = await getPhrData<PhrPerson>({ id: phrId, expand });
  const person = response?.code === 200 && isSameMember() ? response.data : undefined;
  if (person && questionnaireRead === read) Constants.store?.dispatch(updatePhr(person));
  if (shownRead.get() === read) {
    if (person) Constants.store?.dispatch(updateCurrentPhr(person));
    shownRead.set({ phrId, state: person ? 'done' : 'failed' });
  }
  callback?.(response);
}

/**
 * The person whose records a screen shows: nobody until this very person has been read. `isStale` tells that the
 * last read failed, or was of somebody else.
 */
export function useCurrentPhr(phrId?: PhrId) {
  const read = useTinyStore(shownRead);
  const person = useAppSelector((state) => state.phrData.inProgressPHR);
  const isAskedFor = (id?: PhrId) => id !== undefined && String(id) === String(phrId);
  return {
    person: person && isAskedFor(person.phr_id) ? person : undefined,
    isReading: isAskedFor(read.phrId) && read.state === 'reading',
    isStale: !isAskedFor(read.phrId) || read.state === 'failed',
  };
}
