import type { PhrPerson } from '#/core/records/health';
import { slice } from './slice';

/** The person whose records are shown. */
type PhrData = { inProgressPHR: PhrPerson | null };

export const phrData = slice('phrData', { inProgressPHR: null } as PhrData, {
  updateCurrentPhr: (_, inProgressPHR: PhrPerson) => ({ inProgressPHR }),
});

export const { updateCurrentPhr } = phrData.actions;
