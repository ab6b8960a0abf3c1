import { useEffect } from 'react';

import { ReasonList } from './ReasonList';
import { OtherReasonField, ReasonsFrame } from './ReasonsFrame';
import { getReasonWords, hasOther, type ReasonOption } from './reasonOptions';
import { useReasons } from './useReasons';

type Props = {
  mode: string;
  action: string;
  onSelectReasons: (ids: number[]) => void;
  /** Told whether the member may go on: with a reason, or where there is none to tick. */
  onReady?: (isReady: boolean) => void;
  /** The texts of the ticked reasons. */
  setEventReasons: (texts: string[]) => void;
  onOtherReasonSelect: (isTicked: boolean) => void;
  onOtherTxtChange: (text: string) => void;
};

/** The reasons alone, inside a sheet that scrolls them, keeps the choice and sends it. */
export function InnerRejectReasons({ mode, action, ...host }: Props) {
  const { reply, reasons, selectedReasons, isReady, selectReason } = useReasons({ mode, action });

  const { onReady } = host;
  useEffect(() => onReady?.(isReady), [onReady, isReady]);

  const toggle = (reason: ReasonOption) => {
    const selected = selectReason(reason);
    host.onSelectReasons(selected);
    host.setEventReasons(getReasonWords(reasons, selected));
    if (!reason.isOther) return;
    const isTicked = selected.includes(reason.reasonId);
    host.onOtherReasonSelect(isTicked);
    if (!isTicked) host.onOtherTxtChange('');
  };

  return (
    <ReasonsFrame reply={reply}>
      <ReasonList look="rows" reasons={reasons} selected={selectedReasons} onToggle={toggle} />
      {hasOther(reasons, selectedReasons) && (
        <OtherReasonField onChangeText={(text) => host.onOtherTxtChange(text)} />
      )}
    </ReasonsFrame>
  );
}
