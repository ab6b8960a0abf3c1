import { useState } from 'react';

import { InnerRejectReasons } from '#/consultation/popups/reasons/InnerRejectReasons';
import { trackEvent } from '#/core/analytics';
import { cancelConference, setReasons } from '#/core/endpoints';
import type { ApiResponse } from '#/core/service/serviceClient';
import { t } from '#/core/text/translate';
import { createStyles } from '#/core/theme/styles';
import { QVButton } from '#/ui/buttons/QVButton';
import { useAction } from '#/ui/hooks/useAction';

const ACTION = 'cancel_schedule';

type Props = {
  consultationId: number;
  onCancelled: () => void;
  onRefused: (response: ApiResponse) => void;
  onBack: () => void;
};

/** Asks why an appointment is given up, and cancels it. */
export function CancelWithReasons({ consultationId, onCancelled, onRefused, onBack }: Props) {
  const [reasonIds, setReasonIds] = useState<number[]>([]);
  const [eventReasons, setEventReasons] = useState<string[]>([]);
  const [isOtherSelected, setIsOtherSelected] = useState(false);
  const [otherText, setOtherText] = useState('');
  const [hasAnswered, setHasAnswered] = useState(false);
  const isReady = hasAnswered && !(isOtherSelected && otherText.trim() === '');

  const [cancel, isCancelling] = useAction(async () => {
    const response = await cancelConference({ consultation_id: consultationId });
    if (response.code !== 200) return onRefused(response);
    // The appointment is gone, whatever becomes of the reasons.
    if (reasonIds.length > 0) {
      await setReasons({
        action: ACTION,
        service_type_id: '20',
        reason_ids: reasonIds,
        service_id: consultationId,
        other_reason_text: isOtherSelected ? otherText : '',
      });
    }
    trackEvent('Cancel FollowUp Confirmed', { reasons: JSON.stringify(eventReasons) });
    onCancelled();
  });

  return (
    <>
      <InnerRejectReasons
        mode="cancel"
        action={ACTION}
        onSelectReasons={setReasonIds}
        onReady={setHasAnswered}
        setEventReasons={setEventReasons}
        onOtherReasonSelect={setIsOtherSelected}
        onOtherTxtChange={setOtherText}
      />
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
