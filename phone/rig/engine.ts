import { readFileSync } from 'node:fs';
import { types } from 'node:util';
import { constants, createContext, runInContext, Script } from 'node:vm';

import { reckonLikeAPhone } from './dates';
import type { Handset, Untyped } from './handset';
import { bundleFile } from './makeBundle';
import { ZONE } from './zone';

const FRAME = 16;
const WARNING = 2;

const scripts: Record<string, Script> = {};

/**
 * Takes away what the phones' engine lacks, and ties the date to the phone's clock. Only `Intl` knows the history of the
 * owner's zone.
 */
const LIKE_A_PHONE = `(now, encode, timeZone) => {
  for (const name of ['PluralRules', 'RelativeTimeFormat', 'ListFormat', 'DisplayNames', 'Segmenter', 'Locale']) {
    delete Intl[name];
  }
  for (const name of ['WebAssembly', 'FinalizationRegistry', 'Atomics', 'SharedArrayBuffer']) delete globalThis[name];
  delete Array.prototype.toSorted;
  for (const name of ['toReversed', 'with']) delete Object.getPrototypeOf(Uint8Array.prototype)[name];
  globalThis.RegExp = new Proxy(RegExp, {
    construct(Real, values, target) {
      if (String(values[1] ?? '').includes('v')) throw new SyntaxError('Invalid regular expression: Invalid flags');
      return Reflect.construct(Real, values, target);
    },
  });
  globalThis.TextEncoder = class { encode(text = '') { return Uint8Array.from(encode(text)); } };

  const parse = Date.parse;
  const isRead = (text) => /^([+-]\\d\\d)?\\d{4}(-|$)|^(Sun|Mon|Tue|Wed|Thu|Fri|Sat),? /.test(text);
  const read = (text) => (isRead(text) ? parse(text) : NaN);
  globalThis.Date = new Proxy(Date, {
    construct(Real, values, target) {
      const [first] = values;
      const alone = values.length === 0 ? now() : typeof first === 'string' ? read(first) : first;
      const given = values.length > 1 ? values : [alone];
      return Reflect.construct(Real, given, target);
    },
  });
  Date.now = now;
  Date.parse = read;
  Intl.DateTimeFormat = new Proxy(Intl.DateTimeFormat, {
    construct: (Real, [language, options], target) =>
      Reflect.construct(Real, [language, { timeZone, ...options }], target),
    apply: (Real, _, [language, options]) => new Real(language, { timeZone, ...options }),
  });
  Error.stackTraceLimit = 40;
  Error.prepareStackTrace = (error, calls) => [String(error), ...calls].join('\\n    at ');
}`;

/** An empty JavaScript world with only what a phone's engine has. One run of the app lives in it. */
export class Engine {
  readonly global: Untyped = createContext(constants.DONT_CONTEXTIFY);
  isStopped = false;

  constructor(private handset: Handset) {
    const { clock, faults } = handset;
    const born = clock.now;
    const timer =
      (repeats: boolean) =>
      (run: Untyped, delay: number, ...values: unknown[]) =>
        clock.after(delay, () => this.enter(() => run(...values)), repeats);
    const cancel = (id: number) => clock.cancel(id);

    reckonLikeAPhone(this.global as { Date: DateConstructor }, ZONE);
    runInContext(LIKE_A_PHONE, this.global)(
      () => clock.now,
      (text: string) => Buffer.from(text),
      ZONE,
    );
    Object.assign(this.global, {
      setTimeout: timer(false),
      setInterval: timer(true),
      requestAnimationFrame: (run: Untyped) => timer(false)(() => run(clock.now - born), FRAME),
      clearTimeout: cancel,
      clearInterval: cancel,
      cancelAnimationFrame: cancel,
      nativePerformanceNow: () => clock.now - born,
      nativeLoggingHook: (text: string, level: number) => {
        if (level >= WARNING) faults.add('Logged', text);
      },
      atob,
      btoa,
      HermesInternal: { hasPromise: () => true, getRuntimeProperties: () => ({}) },
      __caught: (error: unknown, file: string) => faults.caught(error, file),
    });
  }

  runBundle(): void {
    const { os, build } = this.handset;
    const file = bundleFile(os, build.entry);
    scripts[file] ??= new Script(readFileSync(file, 'utf8'), { filename: 'bundle' });
    this.enter(() => scripts[file]?.runInContext(this.global));
  }

  /** Calls into the app. What it throws would end it on a phone. */
  enter(call: () => unknown): void {
    if (this.isStopped) return;
    try {
      call();
    } catch (error) {
      this.handset.faults.add('Crash', error);
    }
  }

  /** A value as the app must get it: made of its own world's objects, lists, errors and promises. */
  own(value: Untyped): Untyped {
    const world = this.global;
    if (value instanceof Promise) {
      return new world.Promise((resolve: Untyped, reject: Untyped) =>
        value.then(
          (result) => this.enter(() => resolve(this.own(result))),
          (error) => this.enter(() => reject(this.own(error))),
        ),
      );
    }
    if (value instanceof Error) return Object.assign(new world.Error(value.message), value);
    if (value instanceof Uint8Array) return world.Uint8Array.from(value);
    if (value instanceof ArrayBuffer) return this.own(new Uint8Array(value)).buffer;
    if (value instanceof Date) return new world.Date(value);
    if (Array.isArray(value)) return world.Array.from(value, (item: unknown) => this.own(item));
    if (!value || types.isProxy(value) || Object.getPrototypeOf(value) !== Object.prototype) return value;
    return world.Object.fromEntries(Object.entries(value).map(([key, item]) => [key, this.own(item)]));
  }
}
