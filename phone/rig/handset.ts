import type { Edition } from '../../journeys/samples/sample';
import type { LocalService } from '../../local/service';
import { Clock } from './clock';
import { Faults } from './faults';
import { Line } from './line';

export type Os = 'android' | 'ios';

/** The phones that people have: a usual one, and the smallest that the app must fit on. The insets are the system's. */
export const screens = {
  usual: { width: 390, height: 844, insets: { top: 44, bottom: 34, left: 0, right: 0 } },
  small: { width: 360, height: 640, insets: { top: 24, bottom: 0, left: 0, right: 0 } },
};

export type Build = {
  screen: keyof typeof screens;
  edition: Edition;
  /** How much larger than usual its owner wants texts. */
  textScale: number;
  /** The language of the phone itself. */
  language: 'ar' | 'en';
  /** Whether the app was built with the files of the push, configuration and crash vendor. */
  hasVendorFiles: boolean;
  /** The file that the bundle was made from, when that is not the app's own. */
  entry?: string;
};

// biome-ignore lint/suspicious/noExplicitAny: what crosses between the app and its native half has no types here
export type Untyped = any;

type Call = { half: string; operation: string; values: Untyped[] };

/** A phone with the app installed: all that outlasts a run of the app. */
export class Handset {
  readonly clock = new Clock();
  readonly line = new Line();
  readonly faults: Faults;
  readonly build: Build = {
    screen: 'usual',
    textScale: 1,
    edition: 'main',
    language: 'ar',
    hasVendorFiles: true,
  };
  /** What the system keeps of the screen. */
  insets = screens.usual.insets;
  /** What the app told the native halves, the oldest first. */
  readonly calls: Call[] = [];
  /** A road's own answers, by `Half.operation`. They go before the table's. */
  readonly answers = new Map<string, (...values: Untyped[]) => unknown>();
  private stores = new Map<string, Map<string, Untyped>>();

  constructor(
    readonly os: Os,
    readonly service: LocalService,
  ) {
    this.faults = new Faults(os);
  }

  get size() {
    return { ...screens[this.build.screen], insets: this.insets };
  }

  /** The part of the screen that the system leaves to the app. */
  get safeArea() {
    const { width, height, insets } = this.size;
    return { frame: { x: 0, y: 0, width, height }, insets };
  }

  /** One of the places where a native half keeps things on the disk. */
  kept(name: string): Map<string, Untyped> {
    const store = this.stores.get(name) ?? new Map();
    this.stores.set(name, store);
    return store;
  }

  /** Whether a run that begins now is laid out from right to left. Android keeps the one of its first run. */
  isMirrored(): boolean {
    const { os, build } = this;
    const wishes = this.kept('direction');
    if (os === 'android' && !wishes.has('forced')) wishes.set('forced', build.language === 'ar');
    const isForced = build.edition === 'pregnancy' || wishes.get('forced') === true;
    return isForced || (os === 'ios' && build.language === 'ar' && wishes.get('allowed') !== false);
  }
}
