import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';

import { useEvent } from '#/core/events';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { holdHome } from '#/pregnancy/shared/recordCheck';
import { isPaymentExpected, isPaymentOpen } from '#/subscriptions/shared/earlierPayment';
import { catchUp, init } from './init';

/** Whoever comes back sooner finds the member as they were, unless they may have paid meanwhile. */
const FRESH_FOR = 3 * 60_000;
/** For a payment that is on its way, also while the member looks at the home. */
const LOOKS_EVERY = 15_000;
/** The server needs a moment to count a consultation that has closed. */
const AFTER_CLOSE = 2000;
/** Until the read that follows a login comes through, a member who has paid looks like one who has not. */
const RETRY_EVERY = 10_000;

/**
 * Decides when the member is read: at a start, after a login, once a consultation has closed, when a lost line is back,
 * when the app comes back to the front after a while, and while a payment is on its way. What is drawn from the member
 * then follows. A purchase reads them by itself.
 */
export function useFreshMember(): void {
  const dispatch = useAppDispatch();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const isUnread = useAppSelector((state) => Boolean(state.loggedUser?.loading));
  const readAt = useRef(0);

  const read = useEffectEvent((reading: typeof init) => {
    readAt.current = Date.now();
    return dispatch(reading());
  });
  const comeBack = useEffectEvent(() => {
    if (!isMember) return;
    if (isPaymentOpen() || Date.now() - readAt.current >= FRESH_FOR) holdHome(read(catchUp));
  });

  const looking = useRef<ReturnType<typeof setInterval>>(undefined);
  const lookForPayment = useEffectEvent(() => {
    clearInterval(looking.current);
    if (!isMember || !isPaymentExpected()) return;
    looking.current = setInterval(() => {
      if (isPaymentExpected()) read(catchUp);
      else clearInterval(looking.current);
    }, LOOKS_EVERY);
  });
  useEvent('paymentExpected', lookForPayment);

  useEffect(() => {
    if (isMember) holdHome(read(init));
    // One that the app was closed upon.
    lookForPayment();
    return () => clearInterval(looking.current);
  }, [isMember]);

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') comeBack();
    });
    return () => subscription.remove();
  }, []);

  useEvent('lineIsBack', () => {
    if (isMember) read(catchUp);
  });
  useEffect(() => {
    if (!isUnread) return;
    const retrying = setInterval(() => read(catchUp), RETRY_EVERY);
    return () => clearInterval(retrying);
  }, [isUnread]);

  const closing = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEvent('consultationClosed', () => {
    clearTimeout(closing.current);
    closing.current = setTimeout(() => isMember && read(catchUp), AFTER_CLOSE);
  });
  useEffect(() => () => clearTimeout(closing.current), []);
}
