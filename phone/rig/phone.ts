import { setTimeout as realDelay } from 'node:timers/promises';

import { type SampleName, samplePassword, samples } from '../../local/data/members';
import { deliverInBackground, type Message } from '../halves/firebase';
import { windowOf } from '../halves/reactNative';
import type { Box } from '../layout/box';
import { Drawing } from '../layout/draw';
import { layoutFaults } from '../layout/faults';
import type { Layer } from '../layout/layers';
import { topOf } from './focus';
import { type Build, Handset, screens, type Untyped } from './handset';
import { Run } from './run';
import { nameFaults, type Stop, stopsOf } from './spoken';
import { propsOf, type View, wordsOf } from './view';

/** A test id, a label for screen readers, or a text. A string must match whole. */
type Name = string | RegExp;

const STEP = 50;
const FRAME = 16;
/** A person looks before the next press: what has just come under the finger takes none. */
const LOOK = 550;
/** A layer takes this long to open or to close. */
const LAYER_MOVES = 750;
/** What is waited for must come within this much of the phone's time, or of the real time that the service runs on. */
const PATIENCE = { phone: 15_000, real: 5000 };

/** What a road does with a phone. Every step fails when something has gone wrong in the app. */
export class Phone extends Handset {
  private current: Run | undefined;

  private get run(): Run {
    if (!this.current) throw new Error('The app is not running.');
    return this.current;
  }

  /** Starts the app, anew if it runs, and waits until it can be used. */
  async start(build: Partial<Build> = {}): Promise<void> {
    Object.assign(this.build, build);
    this.insets = screens[this.build.screen].insets;
    this.launch().draw();
    await this.until(() => this.texts().length > 0 && !this.has('splash'), 'the first screen');
  }

  /** Shows all larger or smaller while the app is open, as phones do when their owner asks for it. */
  async resize(size: Pick<Build, 'screen' | 'textScale'>): Promise<void> {
    Object.assign(this.build, size);
    const { screen, native } = this.run;
    screen.resize();
    native.emit('didUpdateDimensions', windowOf(this));
    for (const view of screen.shown()) {
      if (view.type === 'RNCSafeAreaProvider') screen.raise(view, 'onInsetsChange', this.safeArea);
    }
    await this.pass(STEP);
  }

  close(): void {
    this.current?.stop();
    this.current = undefined;
  }

  async signInAs(name: SampleName): Promise<void> {
    await this.open('QVAuthMethods');
    await this.press('tab_email');
    await this.type('email_login_user_txt', samples[name].email);
    await this.type('email_login_pass_txt', samplePassword);
    await this.press('btn_loginBtnCTA');
    await this.seeNo('email_login_pass_txt');
  }

  /** Opens a screen right above the tabs, in place of all that is there. */
  async open(route: string, params?: object): Promise<void> {
    const { engine } = this.run.native;
    const { navigator } = this.exportsOf('src/core/settings/constants.ts').Constants;
    const {
      routeNames,
      routes: [first],
    } = navigator.getRootState();
    if (!routeNames.includes(route)) throw new Error(`There is no route ${route}.`);
    this.exportsOf('src/ui/overlays/QVAlert.ts').QVAlert.hide();
    this.exportsOf('src/ui/overlays/QVActionSheet.ts').QVActionSheet.hide(true);
    const routes = route === first.name ? [{ name: route, params }] : [first, { name: route, params }];
    engine.enter(() => navigator.reset(engine.own({ index: routes.length - 1, routes })));
    await this.pass(LOOK);
  }

  async press(name: Name): Promise<void> {
    const view = await this.see(name);
    const layers = this.run.screen.layers();
    await this.touch(view);
    await this.followFocus(view, layers);
  }

  private async touch(view: View): Promise<void> {
    const { x, y, width, height } = this.run.screen.boxOf(view);
    const place = { pageX: x + width / 2, pageY: y + height / 2 };
    const touch = { identifier: 0, target: view.tag, ...place, timestamp: this.clock.now };
    this.run.screen.send(view, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    this.run.screen.send(view, 'topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
    await this.pass(LOOK);
  }

  /** Checks where a screen reader is, if the press has opened or closed something over the screen. */
  private async followFocus(pressed: View, before: Layer[]): Promise<void> {
    const { screen, focus } = this.run;
    if (topOf(screen.layers()) === topOf(before)) return;
    await this.pass(LAYER_MOVES);
    for (const fault of focus.faultsAfter(pressed, before, this.focused)) this.faults.add('Focus', fault);
    this.faults.check();
  }

  /** The tag of the view to which the app has led a screen reader last. */
  private get focused(): number {
    return this.calls.findLast(({ operation, values }) => operation === 'focus' && values.length > 0)
      ?.values[0];
  }

  /** What a screen reader does with a control. Only Android has an event for it. */
  async activate(view: View): Promise<void> {
    if (this.os === 'ios' || !view.sent.onClick) return this.touch(view);
    await this.perform(view, 'topClick');
    await this.pass(LOOK);
  }

  async type(name: Name, text: string): Promise<void> {
    await this.write(await this.see(name), text);
  }

  async write(view: View, text: string): Promise<void> {
    await this.perform(view, 'topChange', { text, eventCount: 1 });
  }

  /** Raises an event of React Native's own on a view. */
  async perform(view: View, event: string, values: object = {}): Promise<void> {
    this.run.screen.send(view, event, values);
    await this.pass(STEP);
  }

  /** Waits for a view, and gives the one that is furthest to the front. A native type names one too: `RNCWebView`. */
  see(name: Name): Promise<View> {
    return this.until(() => this.views(name).at(-1), String(name));
  }

  /** Where it stands, also while what holds it must be scrolled there. */
  async boxOf(name: Name): Promise<Box> {
    return this.run.screen.boxOf(await this.see(name));
  }

  async seeNo(name: Name): Promise<void> {
    await this.until(() => !this.has(name), `${name} to go`);
  }

  has(name: Name): boolean {
    return this.views(name).length > 0;
  }

  texts(): string[] {
    return this.run.screen.shown().flatMap((view) => wordsOf(view) || []);
  }

  viewCount(): number {
    return this.run.screen.count();
  }

  testIds(): string[] {
    return this.run.screen.shown().flatMap((view) => propsOf(view).testID ?? []);
  }

  /** What a user can't read or reach where the phone places it. */
  layoutFaults(): string[] {
    return layoutFaults(this.run.screen.places(), {
      os: this.os,
      size: this.size,
      isRtl: this.isMirrored(),
    });
  }

  /** What is wrong for a screen reader with a layer that is open. */
  focusFaults(): string[] {
    const { screen, focus } = this.run;
    return screen
      .layers()
      .slice(-1)
      .flatMap((layer) => focus.faultsIn(layer, this.focused));
  }

  /** A page that looks like the phone's screen. */
  page(): string {
    return new Drawing(this.isMirrored(), this.service.url).page(this.run.screen.places());
  }

  /** Raises an event of a native view, by the name of its handler: `raise('RNCWebView', 'onMessage', { data })`. */
  async raise(name: Name, handler: string, values?: object): Promise<void> {
    this.run.screen.raise(await this.see(name), handler, values);
    await this.pass(STEP);
  }

  /** Scrolls a list to this far from its beginning. */
  async scroll(name: Name, y: number): Promise<void> {
    const { screen } = this.run;
    const list = await this.see(name);
    const [content = list] = list.children;
    screen.raise(list, 'onScroll', {
      contentOffset: { x: 0, y },
      contentSize: screen.boxOf(content),
      layoutMeasurement: screen.boxOf(list),
    });
    await this.pass(FRAME);
  }

  /** Raises an event of a React Native module, or with `Half.event` one of an Expo module. */
  async emit(event: string, ...values: unknown[]): Promise<void> {
    const { native } = this.run;
    const [half = '', name] = event.split('.');
    const emitter = name && native.engine.global.expo.modules[half];
    if (emitter) emitter.emit(name, ...values);
    else native.emit(event, ...values);
    await this.pass(STEP);
  }

  /** A push message comes while the app is closed, or lies behind others. */
  async wakeBy(message: Message, isClosed = true): Promise<void> {
    deliverInBackground(isClosed ? this.launch() : this.run, message);
    await this.pass(STEP);
  }

  /** The values of each call of a half's operation, or of a view's command: `told('ShareModule.share')`. */
  told(operation: string): Untyped[][] {
    return this.calls
      .filter((call) => `${call.half}.${call.operation}` === operation)
      .map(({ values }) => values);
  }

  /** Where a screen reader stops, in its order. */
  stops(): Stop[] {
    return stopsOf(this.run.screen.places(), this.os, this.isMirrored());
  }

  /** Controls that can't be told by ear. */
  nameFaults(mayRepeat?: boolean): string[] {
    return nameFaults(this.run.screen.places(), this.os, this.isMirrored(), mayRepeat);
  }

  /** What the screen reader was made to say, the oldest first. */
  heard(): string[] {
    const announcing =
      this.os === 'ios'
        ? 'AccessibilityManager.announceForAccessibilityWithOptions'
        : 'AccessibilityInfo.announceForAccessibility';
    return this.told(announcing).flatMap(([text]) => text.split('\n'));
  }

  /** Puts an answer in place of the table's: `answer('ExpoCellular.getIsoCountryCodeAsync', async () => 'sa')`. */
  answer(operation: string, answer: (...values: Untyped[]) => unknown): void {
    this.answers.set(operation, answer);
  }

  /** For what no touch can reach. */
  exportsOf(file: string): Untyped {
    return this.run.exportsOf(file);
  }

  /** The app's global object. */
  get global(): Untyped {
    return this.run.native.engine.global;
  }

  /** Lets so many milliseconds of the phone's time go by, without waiting for them. */
  async pass(duration: number): Promise<void> {
    await this.clock.pass(duration);
    for (const request of this.service.unanswered.splice(0)) this.faults.add('The local service', request);
    this.faults.check();
  }

  /** Lets time go by until there is something. */
  async until<Found>(look: () => Found, what = String(look)): Promise<NonNullable<Found>> {
    const end = { phone: this.clock.now + PATIENCE.phone, real: Date.now() + PATIENCE.real };
    for (;;) {
      const found = look();
      if (found) return found;
      if (this.clock.now > end.phone) {
        if (Date.now() > end.real) break;
        await realDelay(STEP);
      }
      await this.pass(STEP);
    }
    throw new Error(
      `Waited in vain for ${what}.\nTexts: ${this.texts().join(' | ')}\nTest ids: ${this.testIds().join(' ')}`,
    );
  }

  private launch(): Run {
    this.close();
    this.current = new Run(this, () => this.clock.after(1, () => this.launch().draw()));
    return this.current;
  }

  private views(name: Name): View[] {
    const fits = (text: unknown) =>
      typeof text === 'string' && (typeof name === 'string' ? text === name : name.test(text));
    return this.run.screen.shown().filter((view) => {
      const { testID, accessibilityLabel } = propsOf(view);
      return view.type === name || [testID, accessibilityLabel, wordsOf(view)].some(fits);
    });
  }
}
