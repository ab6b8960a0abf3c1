import { useEffect, useState } from 'react';

import { CallSession } from '#/platform/media/callSession';
import type { CallEvent, CallSessionProps } from '#/platform/media/callSessionProps';

/** Until then the client has left the last session of the same name. */
const BEFORE_NEXT = 3000;

/** Is joined anew for as long as it shows: after about a minute without a line its client gives a session up. */
export function LastingSession({ onEvent, ...props }: CallSessionProps) {
  const [isLost, setIsLost] = useState(false);
  useEffect(() => {
    if (!isLost) return;
    const timer = setTimeout(() => setIsLost(false), BEFORE_NEXT);
    return () => clearTimeout(timer);
  }, [isLost]);

  const hear = (event: CallEvent) => {
    if (event === 'sessionLost') setIsLost(true);
    onEvent(event);
  };
  return isLost ? null : <CallSession {...props} onEvent={hear} />;
}
