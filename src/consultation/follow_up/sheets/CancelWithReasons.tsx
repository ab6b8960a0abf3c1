import { useState } from 'react';

import { ReasonList } from '#/consultation/popups/reasons/ReasonList';
import { OtherReasonField, ReasonsFrame } from '#/consultation/popups/reasons/ReasonsFrame';
import { getReasonWords, hasOther } from '#/consultation/popups/reasons/reasonOptions';
import { useReasons } from '#/consultation/popups/reasons/useReasons';
import { fetchScheduledConsultation } from '#/consultation/records/inbox/inboxRequests';
import { trackEvent } from '#/core/analytics';
import { cancelConference, setReasons } from '#/core/endpoints';
import type { Consultation } from '#/core/records/consultations';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { isSameId } from '#/core/utils/ids';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';

const ACTION = 'cancel_schedule';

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
  const { reply, reasons, selectedReasons, ...choice } = useReasons({ mode: 'cancel', action: ACTION });
  const [otherText, setOtherText] = useState('');
  const isOther = hasOther(reasons, selectedReasons);
  const isReady = choice.isReady && !(isOther && otherText.trim() === '');

  const [cancel, isCancelling] = useAction(async () => {
    const { data } = await fetchScheduledConsultation();
    const scheduled = data?.scheduled;
    if (scheduled && !isSameId(scheduled.consultation_id, consultationId)) return onMoved(scheduled);
    const response = await cancelConference({ consultation_id: consultationId });
    if (response.code !== 200) return onRefused(response);
    // The appointment is gone, whatever becomes of the reasons.
    if (selectedReasons.length > 0) {
      await setReasons({
        action: ACTION,
        service_type_id: '20',
        reason_ids: selectedReasons,
        service_id: consultationId,
        other_reason_text: isOther ? otherText : '',
      });
    }
    const words = getReasonWords(reasons, selectedReasons);
    trackEvent('Cancel FollowUp Confirmed', { reasons: JSON.stringify(words) });
    onCancelled();
  });

  return (
    <>
      <ReasonsFrame reply={reply}>
        <ReasonList look="rows" reasons={reasons} selected={selectedReasons} onToggle={choice.selectReason} />
        {isOther && <OtherReasonField defaultValue={otherText} onChangeText={setOtherText} />}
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
