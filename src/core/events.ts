import { useEffect, useEffectEvent } from 'react';

import { crashReports } from '#/platform/crashReports';

type Listener = (payload: unknown) => void;

const listeners = new Map<string, Set<Listener>>();

/** The app-wide events by which one screen tells others to refresh. */
export const events = {
  emit(name: string, payload?: unknown): void {
    for (const listener of [...(listeners.get(name) ?? [])]) {
      try {
        listener(payload);
      } catch (error) {
        // One broken listener must neither keep the others from hearing nor, on a phone, end the app.
        crashReports.recordError(error as Error);
      }
    }
  },

  /** Returns the function that ends the subscription. */
  on<Payload = unknown>(name: string, listener: (payload: Payload) => void): () => void {
    const entry: Listener = (payload) => listener(payload as Payload);
    const named = listeners.get(name) ?? new Set();
    listeners.set(name, named.add(entry));
    return () => {
      named.delete(entry);
    };
  },
};

export function useEvent<Payload = unknown>(name: string, listener: (payload: Payload) => void): void {
  const onEvent = useEffectEvent(listener);
  useEffect(() => events.on<Payload>(name, (payload) => onEvent(payload)), [name]);
}
