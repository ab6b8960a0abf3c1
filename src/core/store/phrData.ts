import type { PhrPerson } from '#/core/records/health';
import { slice } from './slice';

/** `inProgressPHR` is the person being filled in, `phr` the one whose questionnaire is open. */
type PhrData = { inProgressPHR: PhrPerson | null; phr: PhrPerson | null };

export const phrData = slice('phrData', { inProgressPHR: {}, phr: {} } as PhrData, {
  updateCurrentPhr: (state, inProgressPHR: PhrPerson | null) => ({ ...state, inProgressPHR }),
  updatePhr: (state, phr: PhrPerson | null) => ({ ...state, phr }),
});

export const { updateCurrentPhr, updatePhr } = phrData.actions;
