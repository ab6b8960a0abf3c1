import { isLongWait } from '#/consultation/shared/consultationRecord';
import { cancelConference, getCurrentConsultation } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import { Constants } from '#/core/settings/constants';
import { updateWaitingConsultation } from '#/core/store/actions';
import { t } from '#/core/text/translate';
import { QVAlert } from '#/ui/overlays/QVAlert';
import { showAllResponseMessage } from '#/ui/overlays/responses';
import { showCancelScheduled } from './QVCancelScheduled';

type Callbacks = {
  /** The member has cancelled what stood in the way. */
  cancelWaitingCallback?: () => void;
  noCurrentCallback?: () => void;
  /** The member would rather have another doctor now. */
  onNewConsultation?: () => void;
};

/** Looks for a consultation that waits or is booked, and offers to cancel it. */
export async function checkCurrentCall(callbacks: Callbacks): Promise<void> {
  const { cancelWaitingCallback, noCurrentCallback, onNewConsultation } = callbacks;
  const { code, data } = await getCurrentConsultation({
    expand: 'scheduledInfo,longWaitInfo,serviceQuestion,phr,scheduledWithLocation',
  });
  const current = code === 200 ? data : undefined;

  if (current && isLongWait(current)) offerToCancel(current, cancelWaitingCallback);
  else if (current?.status === 'scheduled') {
    showCancelScheduled(current, {
      cancelCallback: cancelWaitingCallback,
      onNewConsultation,
    });
  } else noCurrentCallback?.();
}

function offerToCancel({ consultation_id }: Consultation, onCancelled?: () => void): void {
  const cancel = async (close: () => void) => {
    close();
    const response = await cancelConference({ consultation_id });
    if (response.code === 200) onCancelled?.();
    else showAllResponseMessage(response);
    Constants.store?.dispatch(updateWaitingConsultation({ visibility: false }));
  };
  QVAlert.show({
    title: t('overview_cancel_open'),
    buttons: [
      { label: t('yes'), action: cancel },
      { label: t('no'), secondary: true, action: (close) => close() },
    ],
  });
}
