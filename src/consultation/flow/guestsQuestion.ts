import { currentMember } from '#/core/session/currentMember';
import { Constants } from '#/core/settings/constants';
import { dropQuestion, keepDraft, removeDraft, touchQuestion } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { isRecent } from '#/core/utils/storedValue';
import { askWhether } from '#/ui/overlays/askFirst';

export const DOCTOR_QUESTION = 'doctorQuestion/';
/** The owner of what is put away until its writer is known. */
const NOBODY = '';
/** For so long a question is taken for that of whoever holds the phone. Families share one. */
const OWN_MS = 30 * 60_000;

export const isLeft = (writtenAt = Date.now()) => !isRecent(writtenAt, OWN_MS);

/** Nobody reads what another of the family has asked as a guest. Tells whether there was such a question. */
export function putAwayLeft(): boolean {
  const { store } = Constants;
  const kept = store?.getState().drafts[DOCTOR_QUESTION];
  if (!store || !kept || kept.owner !== undefined || !isLeft(kept.writtenAt)) return false;
  store.dispatch(keepDraft({ ...kept, key: DOCTOR_QUESTION, owner: NOBODY }));
  store.dispatch(dropQuestion());
  return true;
}

export const isPutAway = () => Constants.store?.getState().drafts[DOCTOR_QUESTION]?.owner === NOBODY;

/** Whether a form may show what stands in it. Nothing is known until whoever is here has said whether it is theirs. */
export async function isReadersOwn(): Promise<boolean | undefined> {
  if (!currentMember()) putAwayLeft();
  const { store } = Constants;
  const kept = store?.getState().drafts[DOCTOR_QUESTION];
  if (!store || !kept || !isPutAway()) return true;
  const isTheirs = await askWhether({ title: t('isQuestionYours') });
  // Another may have been typed in its place.
  if (isTheirs === undefined || !isPutAway()) return undefined;
  if (!isTheirs) store.dispatch(removeDraft(DOCTOR_QUESTION));
  else {
    store.dispatch(keepDraft({ ...kept, key: DOCTOR_QUESTION, owner: undefined }));
    store.dispatch(touchQuestion(Date.now()));
  }
  return isTheirs;
}
