import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useRef } from 'react';

import { useEvent } from '#/core/events';
import { changesOf, isByOthers, readingOf, type Subject } from '#/core/service/ledger';
import { steadyNow } from '#/platform/steadyClock';

/** Whoever only looks aside finds the screen as it was. */
const A_MOMENT = 2000;
/** For as long, what others have written is as good as new. */
const A_WHILE = 60_000;

type LastReading = { subjects: ReadonlySet<Subject>; changes: number; at: number };

/**
 * Has what a view shows read again, when something of it has changed and after an absence: of the member from the app
 * or the screen, or of the line. What could not be read is tried again then, whatever it is about. A reading is followed
 * when it begins in the function that this returns.
 */
export function useKeptFresh(readAgain: (isByOthers: boolean) => void, hasFailed = false) {
  const navigation = use(NavigationContext);
  const last = useRef<LastReading>(undefined);

  const check = useEffectEvent((freshFor: number) => {
    // What lies behind another screen waits until the member comes back to it.
    if (!last.current || navigation?.isFocused() === false) return;
    const { subjects, changes, at } = last.current;
    if (subjects.size === 0 && !hasFailed) return;
    if (changesOf(subjects) !== changes || steadyNow() - at >= freshFor) readAgain(isByOthers(subjects));
  });
  const comeBack = useEffectEvent(() => {
    const canWait = !hasFailed && last.current && isByOthers(last.current.subjects);
    check(canWait ? A_WHILE : A_MOMENT);
  });
  useEvent('changed', () => check(Number.POSITIVE_INFINITY));
  useEvent('cameBack', () => check(0));
  useEvent('lineIsBack', () => check(0));
  useEffect(() => navigation?.addListener('focus', comeBack), [navigation]);

  return <Result>(read: () => Result): Result => {
    const { result, subjects } = readingOf(read);
    last.current = { subjects, changes: changesOf(subjects), at: steadyNow() };
    return result;
  };
}
