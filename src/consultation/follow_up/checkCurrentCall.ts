import { offerToCancelWait } from '#/consultation/flow/offerToCancelWait';
import { isLongWait } from '#/consultation/shared/consultationRecord';
import { getCurrentConsultation } from '#/core/endpoints';
import type { BookedCall } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
import { Constants } from '#/core/settings/constants';
import { updateWaitingConsultation } from '#/core/store/actions';
import { showCancelScheduled } from './QVCancelScheduled';

type Callbacks = {
  /** The member has cancelled what stood in the way, or wants it replaced. */
  cancelWaitingCallback?: (replaces?: BookedCall) => void;
  noCurrentCallback?: () => void;
  /** The member would rather have another doctor now. */
  onNewConsultation?: () => void;
};

/** Looks for a consultation that waits or is booked, and offers to cancel it. */
export async function checkCurrentCall(callbacks: Callbacks): Promise<void> {
  const { cancelWaitingCallback, noCurrentCallback, onNewConsultation } = callbacks;
  const isSameMember = rememberMember();
  const { code, data } = await getCurrentConsultation({
    expand: 'scheduledInfo,longWaitInfo,serviceQuestion,phr,scheduledWithLocation',
  });
  if (!isSameMember()) return;
  const current = code === 200 ? data : undefined;

  if (current && isLongWait(current)) {
    offerToCancelWait(
      { id: current.consultation_id, questionBody: current.serviceQuestion?.question_body },
      {
        onCancelled: cancelWaitingCallback,
        onSettled: () => Constants.store?.dispatch(updateWaitingConsultation({ visibility: false })),
      },
    );
  } else if (current?.status === 'scheduled') {
    showCancelScheduled(current, {
      cancelCallback: cancelWaitingCallback,
      onNewConsultation,
    });
  } else noCurrentCallback?.();
}
