import { useEffect, useEffectEvent } from 'react';

import { guarded } from '#/core/utils/guarded';

import type { AppEvents } from './appEvents';

type EventName = keyof AppEvents;
type Listener<Name extends EventName> = (payload: AppEvents[Name][0]) => void;

const listeners = new Map<EventName, Set<Listener<EventName>>>();

/** The app-wide events by which one screen tells others to refresh. */
export const events = {
  emit<Name extends EventName>(name: Name, ...[payload]: AppEvents[Name]): void {
    for (const listener of [...(listeners.get(name) ?? [])]) guarded(() => listener(payload));
  },

  /** Returns the function that ends the subscription. */
  on<Name extends EventName>(name: Name, listener: Listener<Name>): () => void {
    const entry: Listener<EventName> = (payload) => listener(payload);
    const named = listeners.get(name) ?? new Set();
    listeners.set(name, named.add(entry));
    return () => {
      named.delete(entry);
    };
  },
};

export function useEvent<Name extends EventName>(name: Name, listener: Listener<Name>): void {
  const onEvent = useEffectEvent(listener);
  useEffect(() => events.on(name, (payload) => onEvent(payload)), [name]);
}
