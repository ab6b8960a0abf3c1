import { otherRunning } from '#/consultation/flow/oneAtATime';
import { cancelBooked } from '#/consultation/follow_up/cancelBooked';
import { ReasonList } from '#/consultation/popups/reasons/ReasonList';
import { OtherReasonField, ReasonsFrame } from '#/consultation/popups/reasons/ReasonsFrame';
import { useReasons } from '#/consultation/popups/reasons/useReasons';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { look } from '#/consultation/tracking/look';
import { trackEvent } from '#/core/analytics';
import type { Consultation } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { namedDay, timeOfDay } from '#/core/utils/dates';
import { isSameId } from '#/core/utils/ids';
import { localMoment } from '#/core/utils/moments';
import { untilTold } from '#/home/shared/confirmed';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';
import { askFirst } from '#/ui/overlays/askFirst';
import { QVActionSheet } from '#/ui/overlays/QVActionSheet';

type Props = {
  consultation: Consultation;
  onCancelled: () => void;
  onRefused: (response: ApiResponse) => void;
  /** It is another appointment by now, which the member has to see first. */
  onMoved: (scheduled: Consultation) => void;
};

/** Asks why an appointment is given up, and cancels it. */
export function CancelWithReasons({ consultation, onCancelled, onRefused, onMoved }: Props) {
  const { consultation_id: consultationId, location, scheduled_to } = consultation;
  const about = { mode: 'cancel', action: 'cancel_schedule', consultationId };
  const { reply, reasons, selectedReasons, otherField, answer, ...choice } = useReasons(about);
  const isReady = choice.isReady && otherField?.defaultValue.trim() !== '';

  const cancel = async () => {
    const reasons = selectedReasons.length > 0 ? answer.reasons : undefined;
    const at = localMoment(scheduled_to);
    const cancelled = {
      kind: 'followUpCancelled',
      sent: { id: consultationId },
      text: [location?.name, namedDay(at), timeOfDay(at)].filter(Boolean).join('\n'),
      begin: { name: 'QVBookingList' },
    } as const;
    const response = await untilTold(cancelled, () =>
      cancelBooked({ consultation_id: consultationId, reasons }),
    );
    if (response.code !== 200) return onRefused(response);
    trackEvent('Cancel FollowUp Confirmed', { reasons: JSON.stringify(answer.words) });
    onCancelled();
  };
  const [confirm, isCancelling] = useAction(async () => {
    const { data } = await fetchScheduledConsultation();
    const scheduled = data?.scheduled;
    if (scheduled && !isSameId(scheduled.consultation_id, consultationId)) return onMoved(scheduled);
    if (!scheduled) await look();
    if (otherRunning()?.id !== consultationId) return cancel();
    askFirst({ title: t('doctorHasTaken'), drops: t('cancelConsultation'), no: t('close') }, cancel);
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
      <QVButton secondary label={t('back')} onPress={QVActionSheet.hide} />
    </>
  );
}

const styles = createStyles({ red: { backgroundColor: '$red4' } });
