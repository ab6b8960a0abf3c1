import { trackEvent } from '#/core/analytics';
import { setSymptoms } from '#/core/endpoints';
import { isTaken } from '#/core/service/responses';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { draftIn, keepDraft, removeDraft } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';

export type Ticked = {
  icd_10_ids: number[];
  /** They went out when the app was left, and the doctor has them until he gets what they are now. */
  isOut?: true;
};

const keyOf = (consultationId: number) => `symptoms/${consultationId}`;

function tickedFor(consultationId: number): Ticked | undefined {
  const { store } = Constants;
  const ticked: Partial<Ticked> | undefined = store && draftIn(store.getState(), keyOf(consultationId));
  return ticked && { icd_10_ids: [], ...ticked };
}

/** For a doctor who phones while the app is closed. They stay ticked, and go out again with what is changed in them. */
export function sendBeforeLeaving(consultation_id: number): void {
  const { store } = Constants;
  const ticked = tickedFor(consultation_id);
  if (!store || !ticked) return;
  const key = keyOf(consultation_id);
  store.dispatch(keepDraft({ ...store.getState().drafts[key], key, content: { ...ticked, isOut: true } }));
  setSymptoms({ consultation_id, icd_10_ids: ticked.icd_10_ids });
}

/**
 * Brings the doctor the symptoms that were ticked while he was awaited, if any. Tells whether he has them. By itself,
 * nothing of a failure may lie over his call.
 */
export async function sendTicked(consultation_id: number, isAsked = false): Promise<boolean> {
  const ticked = tickedFor(consultation_id);
  if (!ticked) return false;
  const { icd_10_ids } = ticked;
  trackEvent('Waiting Room Tags Submitted App');
  const isSameMember = rememberMember();
  const response = await setSymptoms({ consultation_id, icd_10_ids });
  if (!isSameMember()) return false;
  if (!isTaken(response)) {
    if (isAsked) showAllResponseMessage(response);
    return false;
  }
  Constants.store?.dispatch(removeDraft(keyOf(consultation_id)));
  if (icd_10_ids.length > 0) showToast(t('symptomsSent'));
  return true;
}
