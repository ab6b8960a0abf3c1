import { useEffect, useEffectEvent, useRef, useState } from 'react';

import type { ApiResponse } from '#/core/service/serviceClient';
import { useAppSelector } from '#/core/store/store';
import { useKeptFresh } from './useKeptFresh';

/** How far a screen has come with reading something. */
export type Reading<Data> = {
  /** What was read last. It stays while it is read again, and when that fails. */
  data?: Data;
  isLoading: boolean;
  /** The reply, when the last try failed. */
  failure?: ApiResponse;
  reload: () => void;
};

type Options<Data> = {
  /** Hears the answers that the screen has waited for, not those that keep it fresh. */
  onData?: (data: Data) => void;
  onFailure?: (response: ApiResponse) => void;
  /** Everybody gets the same answer, so it stays when the member changes. */
  isPublic?: boolean;
  /** It makes something, or a form stands there without it: only the member asks again, not a line that is back. */
  isAskedByHand?: boolean;
  /** A form begins with it, and tells by it what the member has changed there. So it stays as it was read. */
  fillsForm?: boolean;
  /** What was read for the key before shows until the next answer has come, unless the member has changed. */
  keepsLast?: boolean;
};

type Asked = { subject: string; round?: number };
type Outcome<Data> = Asked & {
  memberId: unknown;
  data?: Data;
  failure?: ApiResponse;
  isOld?: boolean;
  /** It is the answer for the key before. */
  isLast?: boolean;
};

/**
 * What a screen reads from the service, for `ReplyView` to show. It is read again when `key` or the member changes, and
 * unseen when something of it has changed or a lost line is back. What was read for another key or member never shows,
 * and no listener hears of an answer that came too late. Only a 200 with a body counts.
 */
export function useReply<Data>(
  request: () => Promise<ApiResponse<Data>>,
  key: string | number = '',
  { onData, onFailure, isPublic, isAskedByHand, fillsForm, keepsLast }: Options<Data> = {},
) {
  const memberId = useAppSelector((state) => (isPublic ? undefined : state.loggedUser?.userId));
  const subject = `${memberId} ${key}`;
  const [round, setRound] = useState(0);
  const [outcome, setOutcome] = useState<Outcome<Data>>();
  if (outcome && outcome.subject !== subject) {
    const stays = keepsLast && outcome.memberId === memberId;
    setOutcome(stays ? { subject, memberId, data: outcome.data, isLast: true } : undefined);
  }

  const isLoading = outcome?.round !== round;
  const failure = isLoading ? undefined : outcome?.failure;
  const reload = () => setRound((last) => last + 1);

  /** The try that nobody has asked for. A failure was told before, and a bad line comes and goes. */
  const quietTry = useRef('');
  const tryAgain = () => {
    if (isAskedByHand || !failure) return;
    quietTry.current = `${subject} ${round + 1}`;
    // Two reasons to try again are one try.
    setRound(round + 1);
  };

  const newest = useRef<Promise<unknown>>(undefined);
  const follow = useKeptFresh(() => {
    if (failure) tryAgain();
    else if (!isAskedByHand && !fillsForm && !isLoading) {
      setOutcome((last) => last && { ...last, isOld: true });
      ask(false);
    }
  }, Boolean(failure));

  const take = useEffectEvent((response: ApiResponse<Data>, asked: Asked, isAwaited: boolean) => {
    const { code, data } = response;
    if (code === 200 && data !== undefined && data !== null) {
      setOutcome({ ...asked, memberId, data });
      if (isAwaited) onData?.(data);
    } else {
      setOutcome((last) => ({
        ...asked,
        memberId,
        data: last?.isLast ? undefined : last?.data,
        failure: response,
      }));
      if (isAwaited && quietTry.current !== `${asked.subject} ${asked.round}`) onFailure?.(response);
    }
  });
  const ask = useEffectEvent((isAwaited: boolean) => {
    const answer = follow(request);
    newest.current = answer;
    // An older answer comes too late.
    answer.then((response) => newest.current === answer && take(response, { subject, round }, isAwaited));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked anew for each of them
  useEffect(() => {
    ask(true);
    return () => {
      newest.current = undefined;
    };
  }, [subject, round]);

  return {
    data: outcome?.data,
    isLoading,
    /** Something of it has changed, or may have, and is being read: it shows, but is nothing to go by. */
    isOld: outcome?.isOld ?? false,
    failure,
    reload,
    /** Changes what was read, for a screen that knows what its own save or delete has done. */
    update: (change: (data: Data) => Data) =>
      setOutcome((last) => (last?.data === undefined ? last : { ...last, data: change(last.data) })),
  };
}
