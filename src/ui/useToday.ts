import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

import { isoDay } from '#/core/utils/dates';

/** The day that it is, for what is counted from it. An app that comes back to the front may find another one. */
export const useToday = (): string => useSyncExternalStore(onReturn, () => isoDay());

function onReturn(look: () => void): () => void {
  const subscription = AppState.addEventListener('change', look);
  return () => subscription.remove();
}
