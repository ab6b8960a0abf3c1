import { otherRunning } from '#/consultation/flow/oneAtATime';
import { ReasonList } from '#/consultation/popups/reasons/ReasonList';
import { OtherReasonField, ReasonsFrame } from '#/consultation/popups/reasons/ReasonsFrame';
import { useReasons } from '#/consultation/popups/reasons/useReasons';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { look } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import { cancelConference, setReasons } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { askFirst } from '#/ui/overlays/askFirst';

type Props = {
  consultationId: number;
  onCancelled: () => void;
  onRefused: (response: ApiResponse) => void;
  /** It is another appointment by now, which the member has to see first. */
  onMoved: (scheduled: Consultation) => void;
  onBack: () => void;
};

/** Asks why an appointment is given up, and cancels it. */
export function CancelWithReasons({ consultationId, onCancelled, onRefused, onMoved, onBack }: Props) {
  const about = { mode: 'cancel', action: 'cancel_schedule', consultationId };
  const { reply, reasons, selectedReasons, otherField, answer, ...choice } = useReasons(about);
  const isReady = choice.isReady && otherField?.defaultValue.trim() !== '';

  const cancel = async () => {
    const response = await cancelConference({ consultation_id: consultationId });
    if (response.code !== 200) return onRefused(response);
    // The appointment is gone, whatever becomes of the reasons.
    if (selectedReasons.length > 0) await setReasons(answer.reasons);
    trackEvent('Cancel FollowUp Confirmed', { reasons: JSON.stringify(answer.words) });
    onCancelled();
  };
  const [confirm, isCancelling] = useAction(async () => {
    const { data } = await fetchScheduledConsultation();
    const scheduled = data?.scheduled;
    if (scheduled && !isSameId(scheduled.consultation_id, consultationId)) return onMoved(scheduled);
    if (!scheduled) await look();
    if (otherRunning()?.id !== consultationId) return cancel();
    askFirst(
      { title: t('doctorHasTaken'), yes: t('cancelConsultation'), no: t('close') },
      () => void cancel(),
    );
  });

  return (
    <>
      <ReasonsFrame reply={reply}>
        <ReasonList look="rows" reasons={reasons} selected={selectedReasons} onToggle={choice.selectReason} />
        {otherField && <OtherReasonField {...otherField} />}
      </ReasonsFrame>
      <QVButton
        label={t('ConfirmCancellation')}
        disabled={!isReady}
        loading={isCancelling}
        onPress={confirm}
        containerStyle={isReady && styles.red}
      />
      <QVButton secondary label={t('back')} onPress={onBack} />
    </>
  );
}

const styles = createStyles({ red: { backgroundColor: '$red4' } });
