import type { PhrPerson } from '#/core/records/health';
import type { DrugReminder } from '#/core/records/reminders';
import { slice } from './slice';

type PhrData = {
  /** The person whose records are shown. */
  inProgressPHR: PhrPerson | null;
  /** Of all persons, as they were read last: doses are looked up without a line, too. */
  reminders: { all: DrugReminder[]; readAt: number } | null;
};

export const phrData = slice('phrData', { inProgressPHR: null, reminders: null } as PhrData, {
  updateCurrentPhr: (state, inProgressPHR: PhrPerson) => ({ ...state, inProgressPHR }),
  keepReminders: (state, reminders: PhrData['reminders']) => ({ ...state, reminders }),
});

export const { updateCurrentPhr, keepReminders } = phrData.actions;
