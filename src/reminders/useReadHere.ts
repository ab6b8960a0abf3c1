import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

import { hideAlarms } from '#/ui/overlays/alarms';
import { type Asked, messages } from './answers';
import type { Alarm } from './due';

/**
 * What the notices of these say is read on the page, and they would lie over it: another medicine's name above its buttons.
 * Whoever leaves it without an answer finds them again.
 */
export function useReadHere(kind: Asked, due: readonly Alarm[]): void {
  const ids = due.map(({ childId, reminderId }) => childId ?? reminderId).join();
  useFocusEffect(
    useCallback(() => (ids ? hideAlarms(messages[kind], ids.split(',')) : undefined), [kind, ids]),
  );
}
