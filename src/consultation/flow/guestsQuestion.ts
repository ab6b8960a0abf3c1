import { Constants } from '#/core/settings/constants';
import { dropQuestion, keepDraft } from '#/core/store/actions';
import { isRecent } from '#/core/utils/storedValue';

export const DOCTOR_QUESTION = 'doctorQuestion/';
/** The owner of what is put away until its writer is known. */
export const NOBODY = '';
/** For so long a question is taken for that of whoever holds the phone. Families share one. */
const OWN_MS = 30 * 60_000;

export const isLeft = (writtenAt = Date.now()) => !isRecent(writtenAt, OWN_MS);

/** At a sign-in: nobody reads what another of the family has asked as a guest. Tells whether there was such a question. */
export function putAwayLeft(): boolean {
  const { store } = Constants;
  const kept = store?.getState().drafts[DOCTOR_QUESTION];
  if (!store || !kept || kept.owner !== undefined || !isLeft(kept.writtenAt)) return false;
  store.dispatch(keepDraft({ ...kept, key: DOCTOR_QUESTION, owner: NOBODY }));
  store.dispatch(dropQuestion());
  return true;
}
