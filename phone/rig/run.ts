/*
 * Builds one engine's surroundings, loads the app into it and shuts it down again. The constructor
 * fills the engine's globals, the renderer and the native modules among them, before the bundle
 * runs. Calls into the app then go through its registry, and what it draws comes back through the
 * renderer to the screen.
 */
import { expoHalves } from '../halves/expo';
import { firebaseHalves } from '../halves/firebase';
import { networkHalves } from '../halves/network';
import { reactNativeHalves, unnotedHalves } from '../halves/reactNative';
import { vendorHalves } from '../halves/vendors';
import { viewHalves } from '../halves/views';
import { installExpo } from './expoGlobal';
import { Focus } from './focus';
import type { Handset, Untyped } from './handset';
import { Native } from './native';
import { Screen } from './screen';

/** One run of the app, from the loading of its bundle until it is closed. */
export class Run {
  readonly native: Native;
  readonly screen: Screen;
  readonly focus: Focus;

  constructor(handset: Handset, reload: () => void) {
    const native = new Native(handset, reload);
    this.native = native;
    this.screen = new Screen(native, viewHalves);
    this.focus = new Focus(this.screen);
    installExpo(native, () => expoHalves(native));
    const modules = native.registry({
      ...reactNativeHalves(native),
      ...networkHalves(native),
      ...firebaseHalves(native),
      ...vendorHalves(native),
    });
    // Asked before the registered modules, so an unnoted half wins where both know a name.
    const unnoted: Untyped = unnotedHalves(native, this.screen);
    Object.assign(native.engine.global, {
      nativeModuleProxy: new Proxy({}, { get: (_, name) => unnoted[name] ?? modules[name] }),
      RN$Bridgeless: true,
      RN$registerCallableModule: () => {},
    });
    // Comes last, as the bundle may reach for native modules while it loads.
    native.engine.runBundle();
  }

  /** Draws the app. A run that a message has woken in the background goes without. */
  draw(): void {
    this.callRegistry('runApplication', 'main', { rootTag: 1, initialProps: {}, fabric: true });
  }

  callRegistry(operation: string, ...values: unknown[]): void {
    const { engine } = this.native;
    engine.enter(() => engine.global.RN$AppRegistry[operation](...engine.own(values)));
  }

  /** What one of the app's own files exports. */
  exportsOf(file: string): Untyped {
    // Loading may run the file for the first time, so faults are checked afterwards, before the
    // exports are handed out.
    const { __r: load, __moduleIds: ids } = this.native.engine.global;
    if (!ids?.[file]) throw new Error(`${file} is not in the bundle.`);
    const exported = load(ids[file]);
    this.native.handset.faults.check();
    return exported;
  }

  /**
   * The engine is marked as stopped first, then waiting work such as a due mount is dropped, and
   * the closers run last.
   */
  stop(): void {
    this.native.engine.isStopped = true;
    this.native.handset.clock.cancelAll();
    for (const close of this.native.closers) close();
  }
}
