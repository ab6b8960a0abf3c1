import { randomUUID } from 'node:crypto';

import type { Untyped } from './handset';
import type { Half, Halves, Native } from './native';

type Listener = (...values: unknown[]) => void;

const listeners = new WeakMap<object, Map<string, Set<Listener>>>();

function listenersOf(emitter: object, event: string): Set<Listener> {
  const events = listeners.get(emitter) ?? new Map<string, Set<Listener>>();
  const found = events.get(event) ?? new Set();
  listeners.set(emitter, events.set(event, found));
  return found;
}

/** Expo's modules and their objects raise their events themselves. */
function emitterClass({ engine }: Native) {
  return class EventEmitter {
    addListener(event: string, listener: Listener) {
      listenersOf(this, event).add(listener);
      return { remove: () => this.removeListener(event, listener) };
    }
    removeListener(event: string, listener: Listener) {
      listenersOf(this, event).delete(listener);
    }
    removeAllListeners(event: string) {
      listenersOf(this, event).clear();
    }
    listenerCount(event: string) {
      return listenersOf(this, event).size;
    }
    emit(event: string, ...values: unknown[]) {
      for (const listener of [...listenersOf(this, event)])
        engine.enter(() => listener(...engine.own(values)));
    }
  };
}

/** Gives the app the `expo` object, in which Expo's packages find their halves. */
export function installExpo(native: Native, halves: () => Halves): void {
  const EventEmitter = emitterClass(native);
  class SharedObject extends EventEmitter {
    release() {}
  }
  const expo = {
    EventEmitter,
    NativeModule: EventEmitter,
    SharedObject,
    SharedRef: SharedObject,
    modules: {},
    uuidv4: randomUUID,
    getViewConfig: () => native.engine.own({ validAttributes: {}, directEventTypes: {} }),
    reloadAppAsync: native.operation('expo', 'reloadAppAsync', async () => native.reload()),
  };
  native.engine.global.expo = expo;
  expo.modules = native.registry(halves(), () => new EventEmitter());
}

/** A class of an Expo module. Its objects have what they were made with in `this.madeWith`. */
export function sharedClass(native: Native, name: string, members: Half & ThisType<Untyped> = {}): Untyped {
  class Shared extends native.engine.global.expo.SharedObject {
    constructor(...values: unknown[]) {
      super();
      this.madeWith = values;
    }
  }
  for (const [key, member] of Object.entries(Object.getOwnPropertyDescriptors(members))) {
    if (typeof member.value === 'function') member.value = native.operation(name, key, member.value);
    Object.defineProperty(Shared.prototype, key, member);
  }
  return Shared;
}
