import type { SourceMap } from 'node:module';

import type { Os } from './handset';
import { originOf, sourceMapOf } from './makeBundle';

const PHONE_FILE = /^src\/(platform|bridge)\//;
const MISSING_IN_ENGINE = /^ReferenceError|is not a (function|constructor)/;
const MISSING_HALF = /Cannot find native module|could not be found\. Verify/;
const FRAMES_SHOWN = 5;

const maps: Partial<Record<Os, SourceMap>> = {};

/** All that went wrong on a phone. A road fails with the first one that it did not allow. */
export class Faults {
  private found = new Set<string>();
  private allowed: RegExp[] = [];

  constructor(private os: Os) {}

  /** For a road that is about a failure. */
  allow(pattern: RegExp): void {
    this.allowed.push(pattern);
  }

  add(kind: string, error: unknown): void {
    const described = this.described(error);
    const text = `${MISSING_HALF.test(described) ? 'No row in phone/halves/' : kind}: ${described}`;
    if (!this.allowed.some((pattern) => pattern.test(text))) this.found.add(text);
  }

  /** The app caught an error. That is a fault when it comes from the phone's side, which no journey sees. */
  caught(error: unknown, catcher: string): void {
    const thrower = /[( ](src\/[^:]+)/.exec(this.described(error))?.[1] ?? '';
    const isOfPhone = PHONE_FILE.test(catcher) || PHONE_FILE.test(thrower);
    if (isOfPhone || MISSING_IN_ENGINE.test(String(error))) this.add(`Swallowed in ${catcher}`, error);
  }

  /** Throws what has been found since the last check. */
  check(): void {
    const texts = [...this.found];
    this.found.clear();
    if (texts.length > 0) throw new Error(texts.join('\n\n'));
  }

  /** The message, and the calls that led to it by their source files. */
  private described(error: unknown): string {
    const { stack, message } = Object(error);
    const text = String(stack ?? message ?? error).replace(/bundle:(\d+):(\d+)/g, (_, line, column) => {
      maps[this.os] ??= sourceMapOf(this.os);
      const origin = originOf(maps[this.os] as SourceMap, Number(line), Number(column));
      return `${origin.file}:${origin.line}`;
    });
    return text
      .split('\n')
      .filter((line) => !/^ +at .*(metro-require|[( ](\/|node:))/.test(line))
      .filter((line, index) => index <= FRAMES_SHOWN || /[( ]src\//.test(line))
      .join('\n');
  }
}
