import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppState } from 'react-native';

import { QVBridge } from '#/bridge/QVBridge';
import { sendLeftTexts } from '#/consultation/chat/providers/sendLeftTexts';
import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { Next } from '#/consultation/shared/Next';
import { QVPusher } from '#/consultation/shared/QVPusher';
import { handlePusherResponse } from '#/consultation/tracking/handlePusherResponse';
import { useEvent } from '#/core/events';
import { qv_log } from '#/core/logger';
import { useAppSelector } from '#/core/store/store';
import { device } from '#/platform/device';
import { keyValue } from '#/platform/storage/keyValue';
import { endLiveConsultation } from './endLiveConsultation';

const AFTER_CLOSE = 2000;
const AFTER_LOGIN = 3000;
const AFTER_RETURN = 4000;
const AFTER_SILENCE = 10_000;
/** A call that began more recently may still be running. */
const SHORTEST_CALL = 6000;

/** Keeps the running consultation in step with the member: resumes it and follows it. */
export function Service() {
  useConsultationCheck();
  useNativeEvents();
  useCheckAfterClose();
  useRatingCheck();
  useChangeOfMember();
  return null;
}

/** Looks at the member's last consultation at start and after a login. A guest's unfinished one is resumed. */
function useConsultationCheck(): void {
  const member = useAppSelector((state) => state.loggedUser);
  const request = useAppSelector((state) => state.consultation);
  const [silences, setSilences] = useState(0);
  const isStart = useRef(true);
  const isChecked = useRef(false);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const check = useEffectEvent(() => {
    // Started without a connection, the member would sit at home while the doctor waits.
    checkPopUp(request, () => setSilences((count) => count + 1));
  });
  const follow = useEffectEvent(() => {
    const wasStart = isStart.current;
    isStart.current = false;
    if (!member) {
      isChecked.current = false;
      clearTimeout(timer.current);
      if (wasStart && request) Next(request, 'Service 42');
      return;
    }
    if (wasStart) {
      check();
      sendLeftTexts();
    }
    // A request that is still open has a flow of its own, so the check waits for the next change.
    if (isChecked.current || request) return;
    isChecked.current = true;
    if (!wasStart) timer.current = setTimeout(() => check(), AFTER_LOGIN);
  });

  // biome-ignore lint/correctness/useExhaustiveDependencies: runs at each change of the member
  useEffect(() => follow(), [member]);
  useEffect(() => {
    if (silences === 0) return;
    const again = setTimeout(() => check(), AFTER_SILENCE);
    return () => clearTimeout(again);
  }, [silences]);
  useEffect(() => () => clearTimeout(timer.current), []);
}

/** On Android the native waiting room holds the consultation's channel and hands its events over. */
function useNativeEvents(): void {
  const member = useAppSelector((state) => state.loggedUser);
  const isMember = member !== null;

  const handle = useEffectEvent(({ eventProperty }: { eventProperty: string }) => {
    try {
      const event = JSON.parse(JSON.parse(eventProperty).data);
      qv_log('pusher-android', event);
      handlePusherResponse(event, member, true, Next);
    } catch {
      // Not an event of a consultation.
    }
  });
  useEffect(() => {
    if (device.os !== 'android' || !isMember) return;
    return QVBridge.on('ConsultationPusherEvent', (event) => handle(event));
  }, [isMember]);
}

/** The server needs a moment to finish the record of a consultation that has closed. */
function useCheckAfterClose(): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEvent('consultationClosed', () => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => void checkPopUp(), AFTER_CLOSE);
  });
  useEffect(() => () => clearTimeout(timer.current), []);
}

/** When the user comes back from a call, its rating is due. */
function useRatingCheck(): void {
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    const subscription = AppState.addEventListener('change', async (state) => {
      if (state !== 'active') return;
      const began = Number(await keyValue.get('CallConsultationRate'));
      if (!began || Date.now() - began <= SHORTEST_CALL) return;
      keyValue.remove('CallConsultationRate');
      clearTimeout(timer);
      timer = setTimeout(() => void checkPopUp(), AFTER_RETURN);
    });
    return () => {
      subscription.remove();
      clearTimeout(timer);
    };
  }, []);
}

/** A member who takes another's place without a logout in between must not find their consultation running. */
function useChangeOfMember(): void {
  // The same from the login on, whether the server sends a number or a text.
  const memberId = useAppSelector(
    ({ loggedUser }) => loggedUser && String(loggedUser.userId ?? loggedUser.member_id),
  );
  const previous = useRef(memberId);

  useEffect(() => {
    if (previous.current && memberId && previous.current !== memberId) endLiveConsultation();
    previous.current = memberId;
  }, [memberId]);
  useEffect(() => () => QVPusher.disconnect(), []);
}
