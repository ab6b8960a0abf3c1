import { NavigationContext } from '@react-navigation/native';
import { use, useEffect } from 'react';

import { useNow } from '#/ui/hooks/useToday';
import { endAlarms } from '#/ui/overlays/alarms';
import { type Asked, messages } from './answers';
import type { Alarm } from './due';

/** What the notices of these say is read on the page, and they would lie over it: another medicine's name above its buttons. */
export function useReadHere(kind: Asked, due: readonly Alarm[]): void {
  const screen = use(NavigationContext);
  const minute = useNow().valueOf();
  const ids = due.map(({ reminderId }) => reminderId).join();
  // biome-ignore lint/correctness/useExhaustiveDependencies: one may have come in the last minute
  useEffect(() => {
    if (!ids || screen?.isFocused() === false) return;
    for (const id of ids.split(',')) endAlarms(messages[kind], id);
  }, [kind, ids, minute, screen]);
}
