import { otherRunning, showRunning } from '#/consultation/flow/oneAtATime';
import { stageOf } from '#/consultation/shared/consultationRecord';
import { look } from '#/consultation/tracking/look';
import type { BookedCall } from '#/core/records/consultations';
import { rememberMember } from '#/core/session/rememberMember';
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
  const current = await look();
  if (!isSameMember()) return;
  const running = otherRunning();

  if (running) showRunning(running, () => cancelWaitingCallback?.());
  else if (current && stageOf(current) === 'booked') {
    showCancelScheduled(current, {
      cancelCallback: cancelWaitingCallback,
      onNewConsultation,
    });
  } else noCurrentCallback?.();
}
