import { useSyncExternalStore } from 'react';

type TinyStore<Value> = ReturnType<typeof tinyStore<Value>>;

/** One value that any code may change and a mounted view shows. */
export function tinyStore<Value>(initial: Value) {
  const listeners = new Set<() => void>();
  let value = initial;
  return {
    get: () => value,
    set(next: Value) {
      value = next;
      for (const listener of [...listeners]) listener();
    },
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

export function useTinyStore<Value>(store: TinyStore<Value>): Value {
  return useSyncExternalStore(store.subscribe, store.get, store.get);
}
