import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { isoDay } from '#/core/time/dates';

const MINUTE = 60_000;

/** What the clock tells, such as "3 hours ago". An app that comes back to the front may find it changed. */
export const useAsOfNow = <Told extends string | undefined>(tell: () => Told): Told =>
  useSyncExternalStore(onReturn, tell);

/** The day that it is, for what is counted from it. */
export const useToday = (): string => useAsOfNow(() => isoDay());

/** Goes up with every minute, for what an open screen must not miss. */
export const useMinute = (): number => useSyncExternalStore(onMinute, () => Math.floor(Date.now() / MINUTE));

function onMinute(look: () => void): () => void {
  const end = onReturn(look);
  const timer = setInterval(look, MINUTE / 6);
  return () => {
    clearInterval(timer);
    end();
  };
}

function onReturn(look: () => void): () => void {
  const subscription = AppState.addEventListener('change', look);
  return () => subscription.remove();
}
