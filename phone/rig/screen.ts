import type { Box } from '../layout/box';
import { type Layer, layersOf } from '../layout/layers';
import { Layout, type Placed } from '../layout/layOut';
import type { Untyped } from './handset';
import type { Native } from './native';
import { propsOf, textOf, type View, within } from './view';

/** What an iPhone leaves free between its clock and a sheet. */
const SHEET_GAP = 10;
const NOWHERE: Box = { x: 0, y: 0, width: 0, height: 0 };

/** As documents tell where another view stands. */
const [DISCONNECTED, PRECEDING, FOLLOWING] = [1, 2, 4];

/** What one kind of native view does by itself. */
export type ViewHalf = {
  appears?(view: View, screen: Screen): void;
  changes?(view: View, screen: Screen): void;
  /** Of its children, those that a user can see. */
  shows?(view: View): View[];
};

/** The renderer's native half: a tree of plain records. */
export class Screen {
  private roots: View[] = [];
  private mounted = new Map<number, View>();
  private dispatch: Untyped;
  private isMountDue = false;
  private layout: Layout;
  private placed: Placed[] | undefined;
  private boxes = new Map<number, Box>();
  private told = new Map<number, string>();
  private drawn: number[] | undefined;

  constructor(
    private native: Native,
    private halves: Record<string, ViewHalf>,
  ) {
    this.layout = this.newLayout();
    Object.assign(native.engine.global, {
      nativeFabricUIManager: this.renderer(),
      // Every kind of view exists, also for packages that still ask for theirs by name.
      __nativeComponentRegistry__hasComponent: () => true,
      RN$LegacyInterop_UIManager_getConstants: () =>
        new Proxy(
          {},
          { get: (_, name: string) => (/ViewManager/.test(name) ? undefined : { NativeProps: {} }) },
        ),
    });
  }

  private newLayout(): Layout {
    const { handset } = this.native;
    const { size } = handset;
    const window = { ...size, sheetTop: handset.os === 'ios' ? size.insets.top + SHEET_GAP : undefined };
    return new Layout(window, handset.isMirrored(), (view) => this.seenOf(view));
  }

  /** The phone's screen or the size of its texts has changed. */
  resize(): void {
    this.layout = this.newLayout();
    this.placed = undefined;
    for (const view of within(this.roots)) view.textScale = this.native.handset.build.textScale;
  }

  /** The views that are not covered by another screen, from the back to the front. */
  shown(): View[] {
    const isDrawn = ({ sent }: View) => sent.display !== 'none';
    return within(this.roots, (view) => this.seenOf(view).filter(isDrawn));
  }

  private seenOf(view: View): View[] {
    return this.halves[view.type]?.shows?.(view) ?? view.children;
  }

  /** The views that are not covered by another screen, where they stand. */
  places(): Placed[] {
    if (!this.placed) {
      this.placed = this.layout.place(this.roots);
      const keep = ({ view, box, children }: Placed) => {
        this.boxes.set(view.tag, box);
        children.forEach(keep);
      };
      this.placed.forEach(keep);
    }
    return this.placed;
  }

  /** How many views the phone holds, also for screens that are covered. */
  count(): number {
    return this.mounted.size;
  }

  /** Whether a view stands in another, or is that view. */
  isWithin(tag: number, around: number): boolean {
    const holder = this.mounted.get(around);
    return !!holder && within([holder]).some((view) => view.tag === tag);
  }

  /** What lies over a screen now, the lowest first. */
  layers(): Layer[] {
    return layersOf(this.places(), this.native.handset.size);
  }

  /** Where a view stands in the window. One on a covered screen keeps its place. */
  boxOf(view: View): Box {
    this.places();
    return this.boxes.get(view.tag) ?? NOWHERE;
  }

  /** These answer at once, as a phone's do. */
  readonly measures = {
    measure: (view: View, tell: Untyped) => {
      const { x, y, width, height } = this.boxOf(view);
      tell(x, y, width, height, x, y);
    },
    measureInWindow: (view: View, tell: Untyped) => {
      const { x, y, width, height } = this.boxOf(view);
      tell(x, y, width, height);
    },
    measureLayout: (view: View, other: View, _fail: unknown, tell: Untyped) => {
      const { x, y, width, height } = this.boxOf(view);
      const from = this.boxOf(other);
      tell(x - from.x, y - from.y, width, height);
    },
    getBoundingClientRect: (view: View) => {
      const { x, y, width, height } = this.boxOf(view);
      return this.native.engine.own([x, y, width, height]);
    },
  };

  private orderOf({ tag }: View): number {
    this.drawn ??= within(this.roots).map((view) => view.tag);
    return this.drawn.indexOf(tag);
  }

  /** Of what the app has drawn last, which the phone shows a moment later. */
  readonly order = {
    isConnected: (view: View) => this.orderOf(view) >= 0,
    compareDocumentPosition: (view: View, other: View) => {
      const [one, two] = [this.orderOf(view), this.orderOf(other)];
      if (one < 0 || two < 0) return DISCONNECTED;
      return one < two ? FOLLOWING : PRECEDING;
    },
  };

  /** Raises an event of React Native's own, which finds its way through the views: `topTouchStart`. */
  send(view: View, event: string, values: object): void {
    const { engine } = this.native;
    engine.enter(() => this.dispatch(view.fiber, event, engine.own({ target: view.tag, ...values })));
  }

  /** Raises an event that goes to one view alone, by the name of its handler: `onLoad`. */
  raise(view: View, handler: string, values: object = {}): void {
    const { engine } = this.native;
    const event = { nativeEvent: values, persist() {}, preventDefault() {}, isDefaultPrevented: () => false };
    engine.enter(() => propsOf(view)[handler]?.(engine.own(event)));
  }

  private renderer() {
    const copy = (view: View, children: View[], props?: object): View => ({
      ...view,
      children: [...children],
      sent: props ? { ...view.sent, ...props } : view.sent,
    });
    const nothing = () => {};
    return {
      ...this.measures,
      createNode: (tag: number, type: string, _root: number, sent: object, fiber: object): View => ({
        tag,
        type,
        sent: sent ?? {},
        fiber,
        children: [],
        textScale: this.native.handset.build.textScale,
      }),
      cloneNodeWithNewProps: (view: View, props: object) => copy(view, view.children, props),
      cloneNodeWithNewChildren: (view: View) => copy(view, []),
      cloneNodeWithNewChildrenAndProps: (view: View, props: object) => copy(view, [], props),
      appendChild: (parent: View, child: View) => parent.children.push(child),
      createChildSet: () => [],
      appendChildToSet: (views: View[], child: View) => views.push(child),
      completeRoot: (_root: number, views: View[]) => this.commit(views),
      registerEventHandler: (dispatch: unknown) => {
        this.dispatch = dispatch;
      },
      dispatchCommand: ({ type }: View, operation: string, values: unknown[]) =>
        this.native.handset.calls.push({ half: type, operation, values }),
      findShadowNodeByTag_DEPRECATED: (tag: number) => this.mounted.get(tag),
      setNativeProps: nothing,
      setIsJSResponder: nothing,
      sendAccessibilityEvent: ({ type, tag }: View, operation: string) =>
        this.native.handset.calls.push({ half: type, operation, values: [tag] }),
      configureNextLayoutAnimation: nothing,
      unstable_getCurrentEventPriority: nothing,
    };
  }

  private commit(roots: View[]): void {
    this.roots = roots;
    this.placed = undefined;
    this.drawn = undefined;
    if (this.isMountDue) return;
    this.isMountDue = true;
    this.native.handset.clock.after(1, () => this.mount());
  }

  private mount(): void {
    this.isMountDue = false;
    const before = this.mounted;
    this.mounted = new Map(within(this.roots).map((view) => [view.tag, view]));
    for (const view of this.mounted.values()) {
      const old = before.get(view.tag);
      if (old === view) continue;
      const stray = !view.type.endsWith('Text') && view.children.find(({ type }) => type === 'RCTRawText');
      if (stray) this.native.handset.faults.add('A text outside of <Text>', textOf(stray));
      if (!old) this.halves[view.type]?.appears?.(view, this);
      else if (old.sent !== view.sent) this.halves[view.type]?.changes?.(view, this);
    }
    for (const placed of this.places()) this.tellLayout(placed, NOWHERE);
  }

  /** Tells views that ask for it where they stand in the view around them, when that has changed. */
  private tellLayout({ view, box, children }: Placed, around: Box): void {
    if (view.sent.onLayout) {
      const layout = { ...box, x: box.x - around.x, y: box.y - around.y };
      const told = JSON.stringify(layout);
      if (this.told.get(view.tag) !== told) {
        this.told.set(view.tag, told);
        this.send(view, 'topLayout', { layout });
      }
    }
    for (const child of children) this.tellLayout(child, box);
  }
}
