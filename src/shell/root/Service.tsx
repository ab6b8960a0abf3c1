import { useEffect, useEffectEvent, useRef } from 'react';

import { registerForChats } from '#/consultation/chat/providers/hostedAccount';
import { sendLeftTexts } from '#/consultation/chat/providers/sendLeftTexts';
import { checkPopUp } from '#/consultation/flow/checkPopUp';
import { takeUpQuestion } from '#/consultation/flow/takeUpQuestion';
import { QVPusher } from '#/consultation/shared/QVPusher';
import { look } from '#/consultation/tracking/look';
import { useFollowing } from '#/consultation/tracking/useFollowing';
import { useShowing } from '#/consultation/tracking/useShowing';
import { useEvent } from '#/core/events';
import { noteChange } from '#/core/service/ledger';
import { clearConsultation } from '#/core/store/actions';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { usePlanArrival } from './usePlanArrival';

/** The server needs a moment to finish the record of a consultation that has closed. */
const AFTER_CLOSE = 2000;
const AFTER_LOGIN = 3000;

/** Keeps the member's consultation in step with the servers: follows it, shows it, and asks about it afterwards. */
export function Service() {
  useFollowing();
  useShowing();
  useChangeOfMember();
  useQuestionsAfterwards();
  usePlanArrival();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const isStart = useRef(true);

  const begin = useEffectEvent(() => {
    takeUpQuestion();
    checkPopUp();
  });
  useEffect(() => {
    const wasStart = isStart.current;
    isStart.current = false;
    if (wasStart) begin();
    if (wasStart && isMember) sendLeftTexts();
    if (wasStart || !isMember) return;
    const timer = setTimeout(() => {
      begin();
      // A chat may go on that was begun on another phone.
      registerForChats();
    }, AFTER_LOGIN);
    return () => clearTimeout(timer);
  }, [isMember]);
  return null;
}

function useQuestionsAfterwards(): void {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const closedId = useRef<number>(undefined);
  useEvent('consultationClosed', (id) => {
    // Its chat may tell of the end again, when there is none in hand any more.
    closedId.current = id ?? closedId.current;
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      noteChange(['consultations', 'member', 'notifications']);
      // Somebody else of the family may have been waiting meanwhile.
      look();
      checkPopUp(closedId.current);
      closedId.current = undefined;
    }, AFTER_CLOSE);
  });
  useEffect(() => () => clearTimeout(timer.current), []);
}

/** A member who takes another's place without a logout in between must not find their consultation running. */
function useChangeOfMember(): void {
  const dispatch = useAppDispatch();
  // The same from the login on, whether the server sends a number or a text.
  const memberId = useAppSelector(
    ({ loggedUser }) => loggedUser && String(loggedUser.userId ?? loggedUser.member_id),
  );
  const previous = useRef(memberId);

  useEffect(() => {
    if (previous.current && memberId && previous.current !== memberId) dispatch(clearConsultation());
    previous.current = memberId;
  }, [memberId, dispatch]);
  useEffect(() => () => QVPusher.disconnect(), []);
}
