import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { isoDay } from '#/core/utils/dates';

/** What the clock tells, such as "3 hours ago". An app that comes back to the front may find it changed. */
export const useAsOfNow = <Told extends string | undefined>(tell: () => Told): Told =>
  useSyncExternalStore(onReturn, tell);

/** The day that it is, for what is counted from it. */
export const useToday = (): string => useAsOfNow(() => isoDay());

function onReturn(look: () => void): () => void {
  const subscription = AppState.addEventListener('change', look);
  return () => subscription.remove();
}
