import dayjs, { type Dayjs } from 'dayjs';
import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { isoDay } from '#/core/utils/dates';

const MINUTE = 60_000;

/** What the clock tells, such as "3 hours ago". An app that comes back to the front may find it changed. */
export const useAsOfNow = <Told extends string | undefined>(tell: () => Told): Told =>
  useSyncExternalStore(onReturn, tell);

/** The day that it is, for what is counted from it. */
export const useToday = (): string => useAsOfNow(() => isoDay());

/** The same for what an open screen must not miss: it is told anew with every minute. */
export const useEachMinute = <Told extends string | number | boolean | undefined>(tell: () => Told): Told =>
  useSyncExternalStore(onMinute, tell);

/** Goes up with every minute. */
export const useMinute = (): number => useEachMinute(() => Math.floor(Date.now() / MINUTE));

/** The same as a moment. */
export const useNow = (): Dayjs => dayjs(useMinute() * MINUTE);

/** Tells more than a plain value anew with every minute, such as a text with its colour. */
export const useByNow = <Told>(tell: (now: Dayjs) => Told): Told => tell(useNow());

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
