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

/**
 * Brings the doctor the symptoms that were ticked while he was awaited, if any. Tells whether he has them. By itself,
 * nothing of a failure may lie over his call.
 */
export async function sendTicked(consultation_id: number, isAsked = false): Promise<boolean> {
  const { store } = Constants;
  const key = `symptoms/${consultation_id}`;
  const ticked = store && (draftIn(store.getState(), key) as Ticked | undefined);
  if (!ticked) return false;
  trackEvent('Waiting Room Tags Submitted App');
  const isSameMember = rememberMember();
  const response = await setSymptoms({ consultation_id, ...ticked });
  if (!isSameMember()) return false;
  if (!isTaken(response)) {
    if (isAsked) showAllResponseMessage(response);
    return false;
  }
  store.dispatch(removeDraft(key));
  showToast(t('symptomsSent'));
  return true;
}
