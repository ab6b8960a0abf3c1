import { useEffect, useEffectEvent, useState } from 'react';

import type { ConsultationRequest } from '#/core/records/consultations';
import type { TextKey } from '#/core/text/translate';
import { keyValue } from '#/platform/storage/keyValue';
import { isCall } from './consultationRecord';

const TICK = 1000;

/** When anybody has first asked, across restarts. */
async function startOfWait(consultationId: number): Promise<number> {
  const key = `waitingRoomTimeStamp_${consultationId}` as const;
  const stored = Number(await keyValue.get(key));
  if (stored) return stored;
  const now = Date.now();
  await keyValue.set(key, String(now));
  return now;
}

type Options = {
  /** The clock is then read one last time. */
  hasDoctor: boolean;
  /** Beyond these seconds nothing changes for the caller. */
  until?: number;
  onTick?: (seconds: number) => void;
};

/** How long a consultation has waited for its doctor, in whole seconds. */
export function useSecondsWaited(consultationId: number | undefined, options: Options): number {
  const { hasDoctor, until = Number.POSITIVE_INFINITY } = options;
  const [seconds, setSeconds] = useState(1);
  const show = useEffectEvent((counted: number) => {
    options.onTick?.(counted);
    setSeconds(counted);
  });

  useEffect(() => {
    if (consultationId === undefined) return;
    let isShown = true;
    let ticker: ReturnType<typeof setInterval> | undefined;
    startOfWait(consultationId).then((start) => {
      if (!isShown) return;
      const tick = () => {
        const counted = Math.trunc((Date.now() - start) / 1000);
        if (counted > until) clearInterval(ticker);
        show(counted);
      };
      if (!hasDoctor) ticker = setInterval(tick, TICK);
      tick();
    });
    return () => {
      isShown = false;
      clearInterval(ticker);
    };
  }, [consultationId, hasDoctor, until]);

  return seconds;
}

/** After these seconds the title stays the same. */
export const LAST_TITLE_AFTER = 120;

/** How a consultation stands, for as long as its chat or call is not open. */
export function waitTitle(
  { doctor, medium, chat, voip }: ConsultationRequest,
  seconds: number,
  isOutOfReach?: boolean,
): TextKey {
  if (isOutOfReach) return 'lineIsGone';
  if (chat) return 'doctorIsInChat';
  if (voip) return 'doctorIsOnLine';
  if (!doctor) return waitingTitle(seconds);
  return isCall(medium) ? 'doctorWillCallShortly' : 'doctorReadingYouFile';
}

function waitingTitle(seconds: number): TextKey {
  if (seconds > LAST_TITLE_AFTER) return 'waiting_room_title3';
  return seconds > 60 ? 'waiting_room_title2' : 'waiting_room_title1';
}
