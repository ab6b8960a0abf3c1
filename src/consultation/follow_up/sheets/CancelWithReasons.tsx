import { ReasonList } from '#/consultation/popups/reasons/ReasonList';
import { OtherReasonField, ReasonsFrame } from '#/consultation/popups/reasons/ReasonsFrame';
import { useReasons } from '#/consultation/popups/reasons/useReasons';
import { trackEvent } from '#/core/analytics';
import { cancelConference, setReasons } from '#/core/endpoints';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';

type Props = {
  consultationId: number;
  onCancelled: () => void;
  onRefused: (response: ApiResponse) => void;
  onBack: () => void;
};

/** Asks why an appointment is given up, and cancels it. */
export function CancelWithReasons({ consultationId, onCancelled, onRefused, onBack }: Props) {
  const about = { mode: 'cancel', action: 'cancel_schedule', consultationId };
  const { reply, reasons, selectedReasons, otherField, answer, ...choice } = useReasons(about);
  const isReady = choice.isReady && otherField?.defaultValue.trim() !== '';

  const [cancel, isCancelling] = useAction(async () => {
    const response = await cancelConference({ consultation_id: consultationId });
    if (response.code !== 200) return onRefused(response);
    // The appointment is gone, whatever becomes of the reasons.
    if (selectedReasons.length > 0) await setReasons(answer.reasons);
    trackEvent('Cancel FollowUp Confirmed', { reasons: JSON.stringify(answer.words) });
    onCancelled();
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
        onPress={cancel}
        containerStyle={isReady && styles.red}
      />
      <QVButton secondary label={t('back')} onPress={onBack} />
    </>
  );
}

const styles = createStyles({ red: { backgroundColor: '$red4' } });
