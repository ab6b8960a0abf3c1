import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getReasons } from '#/core/endpoints';
import { toggled } from '#/core/utils/lists';
import { device } from '#/platform/device';
import { useReply } from '#/ui/hooks/useReply';
import { getReasonWords, hasOther, type ReasonOption, reasonOptions } from './reasonOptions';

const CONSULTATIONS = 20;
const PROGRAMMES = 24;

type Subject = { mode?: string; action?: string; isCdm?: boolean; consultationId?: number | string };

export type ReasonsAnswer = ReturnType<typeof useReasons>['answer'];

/** The reasons that the service offers for leaving something, and which of them are ticked. */
export function useReasons({ mode, action = '', isCdm, consultationId }: Subject) {
  const service_type_id = isCdm ? PROGRAMMES : CONSULTATIONS;
  const reply = useReply(() => getReasons({ action, screen_resolution: '2X', service_type_id }), action);
  const [selectedReasons, setSelectedReasons] = useState<number[]>([]);
  const [otherText, setOtherText] = useState('');

  useEffect(() => {
    Keyboard.dismiss();
    if (mode === 'cancel') trackEvent('Consultation Cancellation Presented', { Platform: device.os });
  }, [mode]);

  const reasons = reasonOptions(reply.data).filter(({ isOther }) => !(isCdm && isOther));
  const isOther = hasOther(reasons, selectedReasons);
  return {
    reply,
    reasons,
    selectedReasons,
    /** Nobody is kept from leaving because there is no reason to tick. */
    isReady: selectedReasons.length > 0 || (!reply.isLoading && reasons.length === 0),
    /** What fills the field for a reason in the member's own words, while that is ticked. */
    otherField: isOther ? { defaultValue: otherText, onChangeText: setOtherText } : undefined,
    answer: {
      reasons: {
        action,
        service_type_id: '20',
        reason_ids: selectedReasons,
        service_id: consultationId,
        other_reason_text: isOther ? otherText : '',
      },
      words: getReasonWords(reasons, selectedReasons),
    },
    selectReason: ({ reasonId }: ReasonOption) => setSelectedReasons(toggled(selectedReasons, reasonId)),
  };
}
