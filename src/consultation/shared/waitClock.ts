import { useEffect, useEffectEvent, useState } from 'react';

import type { ConsultationRequest } from '#/core/records/consultations';
import { serverNow } from '#/core/session/serverClock';
import type { TextKey } from '#/core/text/translate';
import { localMoment } from '#/core/utils/moments';
import { keyValue } from '#/platform/storage/keyValue';
import { isCall, stageOf } from './consultationRecord';

const TICK = 1000;

/** When anybody has first asked, across restarts. */
async function startOfWait(consultationId: number): Promise<number> {
  const key = `waitingRoomTimeStamp_${consultationId}` as const;
  const stored = Number(await keyValue.get(key));
  if (stored) return stored;
  const now = serverNow();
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
        show(Math.min(until + 1, Math.trunc((serverNow() - start) / 1000)));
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

/** After these seconds the title stays the same: it is a long wait. */
export const LAST_TITLE_AFTER = 600;

/** In the chat or on the line, where he waits for the member. */
export const isDoctorHere = (request: ConsultationRequest | null): boolean =>
  Boolean(request?.chat || request?.voip);

const LATE = 15 * 60_000;

/**
 * He has accepted, and nothing has come of it since: nobody need wait for him for ever. Of a call by the phone network nobody
 * here knows whether it came.
 */
export const isDoctorLate = (request: ConsultationRequest): boolean =>
  ['accepted', 'begun'].includes(stageOf(request)) &&
  !isDoctorHere(request) &&
  serverNow() - localMoment(request.dateAdded).valueOf() > LATE;

/** How a consultation stands, for as long as its chat or call is not open. */
export function waitTitle(request: ConsultationRequest, seconds: number, isOutOfReach?: boolean): TextKey {
  const { doctor, medium, chat, voip, status } = request;
  if (isOutOfReach) return 'lineIsGone';
  if (chat) return 'doctorIsInChat';
  if (voip) return 'doctorIsOnLine';
  if (!doctor) return waitingTitle(seconds);
  const isCalling = isCall(medium) && stageOf({ status }) === 'begun';
  if (isDoctorLate(request)) return isCalling ? 'hasDoctorCalled' : 'doctorIsHeldUp';
  if (!isCall(medium)) return 'doctorReadingYouFile';
  return isCalling ? 'doctorCallsNow' : 'doctorWillCallShortly';
}

function waitingTitle(seconds: number): TextKey {
  if (seconds > LAST_TITLE_AFTER) return 'waitIsLong';
  if (seconds > 120) return 'waiting_room_title3';
  return seconds > 60 ? 'waiting_room_title2' : 'waiting_room_title1';
}
