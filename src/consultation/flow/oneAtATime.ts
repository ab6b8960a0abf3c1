import { stageOf } from '#/consultation/shared/consultationRecord';
import { openConsultation } from '#/consultation/shared/running';
import { cancelWait } from '#/consultation/tracking/closeConsultation';
import { isGivenUp } from '#/consultation/tracking/giveUp';
import { look } from '#/consultation/tracking/look';
import type { Consultation, ConsultationRequest } from '#/core/records/consultations';
import { begunHere } from '#/core/session/begunHere';
import { Constants } from '#/core/settings/constants';
import { isWithDoctors } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';

/** A question that no doctor has heard of. What another phone of the account writes is left to it. */
export const isUnsentHere = (record: Consultation): boolean =>
  stageOf(record) === 'asking' && begunHere.has(record.consultation_id) && !isGivenUp(record.consultation_id);

/** The consultation that is with the doctors, if it is another than this one. */
export function otherRunning(id?: number): ConsultationRequest | undefined {
  const running = Constants.store?.getState().consultation ?? null;
  return isWithDoctors(running) && running.id !== id ? running : undefined;
}

/**
 * Nobody has two consultations at a time: says which one there is, and leads to it. One that still waits may be
 * cancelled for the new one; `onCancelled` then goes on.
 */
export function showRunning(running: ConsultationRequest, onCancelled: () => void): void {
  const isWaiting = stageOf(running) === 'waiting';
  // While this was being read a doctor may have come, or it may have ended.
  const cancel = async (close: () => void) => {
    close();
    await look();
    const current = otherRunning();
    if (!current) return onCancelled();
    if (stageOf(current) !== 'waiting') return showRunning(current, onCancelled);
    const response = await cancelWait(current.id);
    if (response.code === 200) onCancelled();
    else showAllResponseMessage(response);
  };
  const resume = (close: () => void) => {
    close();
    const current = otherRunning();
    if (current) openConsultation(current);
  };
  QVAlert.show({
    title: t(isWaiting ? 'overview_cancel_open' : 'questionKeptForLater'),
    buttons: isWaiting
      ? [
          { label: t('yes'), action: cancel },
          { label: t('no'), secondary: true, action: resume },
        ]
      : [
          { label: t('backToConsultation'), action: resume },
          { label: t('close'), secondary: true, action: (close) => close() },
        ],
  });
}
