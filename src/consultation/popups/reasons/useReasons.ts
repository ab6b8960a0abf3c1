import { useEffect, useState } from 'react';
import { Keyboard } from 'react-native';

import { trackEvent } from '#/core/analytics';
import { getReasons } from '#/core/endpoints';
import { toggled } from '#/core/utils/lists';
import { device } from '#/platform/device';
import { useReply } from '#/ui/hooks/useReply';
import { type ReasonOption, reasonOptions } from './reasonOptions';

const CONSULTATIONS = 20;
const PROGRAMMES = 24;

type Subject = { mode?: string; action?: string; isCdm?: boolean };

/** The reasons that the service offers for leaving something, and which of them are ticked. */
export function useReasons({ mode, action = '', isCdm }: Subject) {
  const service_type_id = isCdm ? PROGRAMMES : CONSULTATIONS;
  const reply = useReply(() => getReasons({ action, screen_resolution: '2X', service_type_id }), action);
  const [selectedReasons, setSelectedReasons] = useState<number[]>([]);

  useEffect(() => {
    Keyboard.dismiss();
    if (mode === 'cancel') trackEvent('Consultation Cancellation Presented', { Platform: device.os });
  }, [mode]);

  const reasons = reasonOptions(reply.data).filter(({ isOther }) => !(isCdm && isOther));
  return {
    reply,
    reasons,
    selectedReasons,
    /** Nobody is kept from leaving because there is no reason to tick. */
    isReady: selectedReasons.length > 0 || (!reply.isLoading && reasons.length === 0),
    selectReason: ({ reasonId }: ReasonOption) => setSelectedReasons(toggled(selectedReasons, reasonId)),
  };
}
