import { trackEvent } from '#/core/analytics';
import { setSymptoms } from '#/core/endpoints';
import { isTaken } from '#/core/service/responses';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { draftIn, removeDraft } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showToast } from '#/ui/overlays/toast';

export type Ticked = { icd_10_ids: number[] };

const keyOf = (consultationId: number) => `symptoms/${consultationId}`;

function tickedFor(consultationId: number): Ticked | undefined {
  const { store } = Constants;
  return store && (draftIn(store.getState(), keyOf(consultationId)) as Ticked | undefined);
}

/** For a doctor who phones while the app is closed. They stay ticked, and go out again with what is changed in them. */
export function sendBeforeLeaving(consultation_id: number): void {
  const ticked = tickedFor(consultation_id);
  if (ticked) setSymptoms({ consultation_id, ...ticked });
}

/**
 * Brings the doctor the symptoms that were ticked while he was awaited, if any. Tells whether he has them. By itself,
 * nothing of a failure may lie over his call.
 */
export async function sendTicked(consultation_id: number, isAsked = false): Promise<boolean> {
  const ticked = tickedFor(consultation_id);
  if (!ticked) return false;
  trackEvent('Waiting Room Tags Submitted App');
  const isSameMember = rememberMember();
  const response = await setSymptoms({ consultation_id, ...ticked });
  if (!isSameMember()) return false;
  if (!isTaken(response)) {
    if (isAsked) showAllResponseMessage(response);
    return false;
  }
  Constants.store?.dispatch(removeDraft(keyOf(consultation_id)));
  showToast(t('symptomsSent'));
  return true;
}
