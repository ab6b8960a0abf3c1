import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useEvent } from '#/core/events';
import { hasAnswered } from '#/core/service/responses';
import type { ApiResponse } from '#/core/service/serviceClient';
import { useAppSelector } from '#/core/store/store';

/** How far a screen has come with reading something. */
export type Reading<Data> = {
  /** What was read last. It stays while it is read again, and when that fails. */
  data?: Data;
  isLoading: boolean;
  /** The reply, when the last try failed. */
  failure?: ApiResponse;
  reload: () => void;
};

/** Neither listener hears of an answer that came too late. */
type Options<Data> = {
  onData?: (data: Data) => void;
  onFailure?: (response: ApiResponse) => void;
  /** Everybody gets the same answer, so it stays when the member changes. */
  isPublic?: boolean;
  /** It makes something, or a form stands there without it: only the member asks again, not a line that is back. */
  isAskedByHand?: boolean;
};

type Outcome<Data> = { subject: string; round: number; data?: Data; failure?: ApiResponse };

/**
 * What a screen reads from the service, for `ReplyView` to show. It is read again when `key` or the member
 * changes, and when a lost line is back; what was read for another key or member never shows. Only a 200 with a body
 * counts.
 */
export function useReply<Data>(
  request: () => Promise<ApiResponse<Data>>,
  key: string | number = '',
  { onData, onFailure, isPublic, isAskedByHand }: Options<Data> = {},
) {
  const memberId = useAppSelector((state) => (isPublic ? undefined : state.loggedUser?.userId));
  const subject = `${memberId} ${key}`;
  const [round, setRound] = useState(0);
  const [outcome, setOutcome] = useState<Outcome<Data>>();
  if (outcome && outcome.subject !== subject) setOutcome(undefined);
  /** The try that nobody has asked for. A failure was told before, and a bad line comes and goes. */
  const quietTry = useRef('');

  const send = useEffectEvent(request);
  const take = useEffectEvent((response: ApiResponse<Data>, asked: Outcome<Data>) => {
    const { code, data } = response;
    if (code === 200 && data !== undefined && data !== null) {
      setOutcome({ ...asked, data });
      onData?.(data);
    } else {
      setOutcome((last) => ({ ...asked, data: last?.data, failure: response }));
      if (quietTry.current !== `${asked.subject} ${asked.round}`) onFailure?.(response);
    }
  });

  useEffect(() => {
    let isWanted = true;
    send().then((response) => isWanted && take(response, { subject, round }));
    return () => {
      isWanted = false;
    };
  }, [subject, round]);

  const isLoading = outcome?.round !== round;
  const failure = isLoading ? undefined : outcome?.failure;
  const reload = () => setRound((last) => last + 1);
  useEvent('lineIsBack', () => {
    if (isAskedByHand || !failure || hasAnswered(failure)) return;
    quietTry.current = `${subject} ${round + 1}`;
    reload();
  });

  return {
    data: outcome?.data,
    isLoading,
    failure,
    reload,
    /** Changes what was read, for a screen that knows what its own save or delete has done. */
    update: (change: (data: Data) => Data) =>
      setOutcome((last) => (last?.data === undefined ? last : { ...last, data: change(last.data) })),
  };
}
