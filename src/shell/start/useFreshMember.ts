import { useEffect, useEffectEvent, useRef } from 'react';
import { AppState } from 'react-native';

import { openScreens } from '#/consultation/shared/running';
import { countRecommendations } from '#/consultation/shared/updateCounters';
import { events, useEvent } from '#/core/events';
import { readMember } from '#/core/session/readMember';
import { useAppDispatch, useAppSelector } from '#/core/store/store';
import { steadyNow } from '#/platform/steadyClock';
import { countNotifications } from '#/shell/notifications/countNotifications';
import { isPaymentExpected, isPaymentOpen } from '#/subscriptions/shared/paying/earlierPayment';
import { useKeptFresh } from '#/ui/hooks/useKeptFresh';
import { init } from './init';

/** Whoever comes back sooner finds the app as it was, unless they may have paid meanwhile. */
const AN_ABSENCE = 60_000;
/** For a payment that is on its way, also while the member looks at the home. */
const LOOKS_EVERY = 15_000;
/** Until the read that follows a login comes through, a member who has paid looks like one who has not. */
const RETRY_EVERY = 10_000;

/**
 * Decides when the member is read: at a start, after a login, when something of them has changed, after an absence, at
 * the next screen after a while, and while a payment is on its way. What is drawn from the member then follows.
 */
export function useFreshMember(): void {
  const dispatch = useAppDispatch();
  const isMember = useAppSelector((state) => state.loggedUser !== null);
  const isUnread = useAppSelector((state) => Boolean(state.loggedUser?.loading));
  const ownId = useAppSelector((state) => state.loggedUser?.myPhr?.phr_id);
  useCount(countNotifications, isMember);
  useCount(countRecommendations, ownId);

  const follow = useKeptFresh(() => void read());
  const underWay = useRef<Promise<unknown>>(undefined);
  const readAt = useRef(0);
  const read = useEffectEvent(async (reading: () => Promise<unknown> = readMember) => {
    if (!isMember) return;
    readAt.current = steadyNow();
    underWay.current ??= follow(reading).finally(() => {
      underWay.current = undefined;
    });
    await underWay.current;
  });

  const looking = useRef<ReturnType<typeof setInterval>>(undefined);
  const lookForPayment = useEffectEvent(() => {
    clearInterval(looking.current);
    if (!isMember || !isPaymentExpected()) return;
    looking.current = setInterval(() => {
      if (isPaymentExpected()) read();
      else clearInterval(looking.current);
    }, LOOKS_EVERY);
  });
  useEvent('paymentExpected', lookForPayment);

  useEffect(() => {
    if (isMember) read(() => dispatch(init()));
    // One that the app was closed upon.
    lookForPayment();
    return () => clearInterval(looking.current);
  }, [isMember, dispatch]);

  // The family may have paid on another phone.
  const goOn = useEffectEvent(() => void (steadyNow() - readAt.current >= AN_ABSENCE && read()));
  useEffect(() => openScreens.subscribe(() => goOn()), []);

  const leftAt = useRef(steadyNow());
  const comeBack = useEffectEvent(() => {
    const wasAway = steadyNow() - leftAt.current >= AN_ABSENCE;
    if (wasAway || isPaymentOpen()) read();
    if (wasAway) events.emit('cameBack');
  });
  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') comeBack();
      leftAt.current = steadyNow();
    });
    return () => subscription.remove();
  }, []);

  useEffect(() => {
    if (!isUnread) return;
    const retrying = setInterval(() => read(), RETRY_EVERY);
    return () => clearInterval(retrying);
  }, [isUnread]);
}

/** Counts what is unread, for `of` whom. */
function useCount(count: () => void, of: unknown): void {
  const follow = useKeptFresh(() => of && follow(count));
  const begin = useEffectEvent(() => of && follow(count));
  // biome-ignore lint/correctness/useExhaustiveDependencies: counted anew for each member
  useEffect(() => void begin(), [of]);
}
