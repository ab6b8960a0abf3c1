import { Engine } from './engine';
import type { Handset, Untyped } from './handset';

/**
 * The native half of one module: its constants, and the operations whose answer matters. Any other operation is
 * noted and answers with an empty promise.
 */
export type Half = {
  [name: string]: ((...values: Untyped[]) => unknown) | object | string | number | boolean | null;
};

/** Halves by the names under which the app asks for them. A name without a half is not in the build. */
export type Halves = Record<string, Half | false>;

/** What the halves of one run of the app work with. */
export class Native {
  readonly engine: Engine;
  /** What to do when the run ends. */
  readonly closers: (() => void)[] = [];

  constructor(
    readonly handset: Handset,
    /** Ends this run and begins the next. */
    readonly reload: () => void,
  ) {
    this.engine = new Engine(handset);
  }

  /** Raises an event of a React Native module. */
  emit(event: string, ...values: unknown[]): void {
    const { engine } = this;
    engine.enter(() => engine.global.__rctDeviceEventEmitter.emit(event, ...engine.own(values)));
  }

  /** The object that the app gets for a half. */
  module(name: string, half: Half, base: object = {}): Untyped {
    const made: Untyped = base;
    for (const [key, value] of Object.entries(half)) {
      const isOperation = typeof value === 'function' && !value.prototype;
      made[key] = isOperation ? this.operation(name, key, value) : this.engine.own(value);
    }
    return new Proxy(made, {
      get: (_, key) => {
        if (key in made || typeof key === 'symbol' || /^(then$|toJSON$|[_$A-Z])/.test(key)) return made[key];
        made[key] = this.operation(name, key, key === 'getConstants' ? () => ({}) : async () => {});
        return made[key];
      },
    });
  }

  /** Notes each call, and passes its answer and what it tells a callback into the app's world. */
  operation(half: string, operation: string, usual: Untyped) {
    const { engine, handset } = this;
    const toldLater =
      (callback: Untyped) =>
      (...values: unknown[]) =>
        queueMicrotask(() => engine.enter(() => callback(...engine.own(values))));

    return function (this: unknown, ...given: unknown[]) {
      const values = given.map((value) => (typeof value === 'function' ? toldLater(value) : value));
      handset.calls.push({ half, operation, values });
      return engine.own((handset.answers.get(`${half}.${operation}`) ?? usual).apply(this, values));
    };
  }

  /** Finds the halves of a table by name, and makes each when it is first asked for. */
  registry(halves: Halves, base: () => object = () => ({})): Untyped {
    const made: Record<string, unknown> = {};
    return new Proxy(made, {
      get: (_, name: string) => {
        const half = Object.hasOwn(halves, name) && halves[name];
        if (half) made[name] ??= this.module(name, half, base());
        return half ? made[name] : undefined;
      },
    });
  }
}

/** React Native's modules give their constants both ways. */
export const withConstants = (constants: Half, operations: Half = {}): Half => ({
  ...constants,
  getConstants: () => constants,
  ...operations,
});
